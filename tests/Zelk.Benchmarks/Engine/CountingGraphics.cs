/*
 * Stands in for a graphics driver: the window asks Find for each function by name and gets a
 * pointer to one of a few static methods. Those whose answers the engine needs return plausible
 * ones, such as new ids, success or a list of uniforms. All other names lead to Count. The ids and
 * the call counter are static and shared by everything in the process.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Zelk.Benchmarks.Engine;

/// <summary>
/// Functions of OpenGL that do nothing but count, so that what is measured is the engine's own work. Every program
/// claims to read the values that an ordinary shader of the world reads.
/// </summary>
internal static unsafe class CountingGraphics
{
    private static readonly (string Name, uint Type)[] Uniforms =
    [
        ("_ViewProjection", 0x8B5C), ("_ObjectToWorld", 0x8B5C), ("_Color", 0x8B52), ("_MainTex_ST", 0x8B52), ("_MainTex", 0x8B5E),
    ];

    /// <summary>
    /// One sequence serves objects and uniform locations alike. It is raised before use, so the
    /// first id is 1, because 0 means no object in OpenGL.
    /// </summary>
    private static uint _lastId;

    /// <summary>Calls of OpenGL functions since the start.</summary>
    public static long Calls { get; private set; }

    /// <summary>
    /// No name yields a null pointer. Count and NewId can stand for functions with parameters
    /// because under Cdecl the caller clears the arguments away.
    /// </summary>
    public static nint Find(string name) => name switch
    {
        "glCreateShader" or "glCreateProgram" => (nint)(delegate* unmanaged[Cdecl]<uint>)&NewId,
        "glGenBuffers" or "glGenTextures" or "glGenVertexArrays" or "glGenFramebuffers" or "glGenRenderbuffers" =>
            (nint)(delegate* unmanaged[Cdecl]<int, uint*, void>)&NewIds,
        "glGetShaderiv" or "glGetProgramiv" => (nint)(delegate* unmanaged[Cdecl]<uint, uint, int*, void>)&GetState,
        "glGetActiveUniform" =>
            (nint)(delegate* unmanaged[Cdecl]<uint, uint, int, int*, int*, uint*, byte*, void>)&GetActiveUniform,
        "glGetUniformLocation" => (nint)(delegate* unmanaged[Cdecl]<uint>)&NewId,
        "glCheckFramebufferStatus" => (nint)(delegate* unmanaged[Cdecl]<uint>)&IsComplete,
        _ => (nint)(delegate* unmanaged[Cdecl]<nint>)&Count,
    };

    /// <summary>
    /// Only functions that end here are counted; those that hand out ids or answer questions are
    /// not.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Count()
    {
        Calls++;
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static uint NewId() => ++_lastId;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void NewIds(int count, uint* ids)
    {
        for (var i = 0; i < count; i++) ids[i] = ++_lastId;
    }

    /// <summary>All is well, and there are so many uniforms.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void GetState(uint id, uint what, int* value) => *value = what switch
    {
        0x8B86 => Uniforms.Length,
        0x8B87 => 64,
        _ => 1,
    };

    /// <summary>
    /// The index must be below the number that GetState reports. The longest name has 15
    /// characters, so with its closing zero it needs room for 16 bytes.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void GetActiveUniform(uint program, uint index, int room, int* length, int* size, uint* type, byte* name)
    {
        var (text, kind) = Uniforms[index];
        var written = Encoding.ASCII.GetBytes(text, new Span<byte>(name, room));
        name[written] = 0;
        if (length != null) *length = written;
        (*size, *type) = (1, kind);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static uint IsComplete() => 0x8CD5;
}
