/*
 * Compiles the one text of a shader into a program for a given set of keywords, and feeds that
 * program before each draw. The constructor compiles both stages, links them and lists the
 * uniforms that the program really uses. Use then walks that list and looks up each value by its
 * id: matrices first among those of the draw, the rest through the material and the block. A GL
 * program keeps its uniforms until they are set again, so numbers are sent only when they differ
 * from the last ones.
 */
using System.Text;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>A shader compiled with a set of keywords.</summary>
internal sealed partial class ShaderVariant
{
    /// <summary>Where the matrix of an instance begins; its own values follow.</summary>
    public const int InstanceLocation = 8;

    /// <summary>Defined in variants that draw many instances at once.</summary>
    public const string InstancedKeyword = "INSTANCED";

    /// <summary>
    /// A mat4 attribute takes four locations, one for each column: the matrix fills 8 to 11, and
    /// the first value of the instance is at 12.
    /// </summary>
    private const int FirstInstancedValue = InstanceLocation + 4;

    private readonly GL _gl;
    private readonly uint _program;
    private readonly Uniform[] _uniforms;

    /// <summary>Something that the program asks for before each draw, with the value that it was given last.</summary>
    private struct Uniform
    {
        /// <summary>
        /// Length is the number of elements, 1 for what is no array. Unit is -1 for what is no
        /// sampler.
        /// </summary>
        public int Id, Location, Unit, Length;
        public UniformType Type;
        public Vector4 Last;
        /// <summary>
        /// Without it, a first value of zero would equal the untouched Last and not be sent, though
        /// the shader text may start the uniform with something else.
        /// </summary>
        public bool IsSet;
    }

    public ShaderVariant(Shader shader, IReadOnlyCollection<string> keywords)
    {
        _gl = Window.Gl;
        Shader = shader;
        _program = _gl.CreateProgram();
        uint vertex = Compile(ShaderType.VertexShader, keywords), fragment = Compile(ShaderType.FragmentShader, keywords);
        _gl.AttachShader(_program, vertex);
        _gl.AttachShader(_program, fragment);
        _gl.LinkProgram(_program);
        // Attached shaders are only marked here; the card drops them together with the program.
        _gl.DeleteShader(vertex);
        _gl.DeleteShader(fragment);
        if (_gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0) throw new FormatException(_gl.GetProgramInfoLog(_program));
        _uniforms = FindUniforms();
    }

    public Shader Shader { get; }

    /// <summary>Its window was closed, and with it went the program.</summary>
    public bool IsLost => !Window.CanDraw || Window.Gl != _gl;

    /// <summary>Readies the card for a draw: the program, and every value that it asks for.</summary>
    /// <param name="mainTexture">Takes the place of the material's own.</param>
    public void Use(GpuDevice device, Material material, PropertyBlock? block, in DrawMatrices matrices, Texture? mainTexture)
    {
        // Must come first: the Uniform calls below write to whichever program is in use.
        device.UseProgram(_program);
        // By reference, so that SetNumbers keeps Last and IsSet in the array and not in a copy.
        foreach (ref var uniform in _uniforms.AsSpan())
        {
            switch (uniform.Type)
            {
                case UniformType.FloatMat4: SetMatrices(uniform, material, block, matrices); break;
                case UniformType.Sampler2D:
                    // Where the lookup gives no texture, white is bound, or the unit would still
                    // hold the picture of an earlier draw.
                    var texture = uniform.Id == Material.MainTextureId && mainTexture is not null
                        ? mainTexture
                        : (material.FindFor(uniform.Id, block).Object as Texture).Alive();
                    (texture ?? Texture.White).Bind(device, uniform.Unit);
                    break;
                case UniformType.SamplerBuffer:
                    (material.FindFor(uniform.Id, block).Object as GpuBuffer).Alive()?.Bind(device, uniform.Unit);
                    break;
                default: SetNumbers(ref uniform, material.FindFor(uniform.Id, block).Numbers); break;
            }
        }
    }

    private void SetNumbers(ref Uniform uniform, Vector4 v)
    {
        if (uniform.IsSet && uniform.Last == v) return;
        uniform.Last = v;
        uniform.IsSet = true;
        // Colours and vectors arrive as the same four numbers; the type in the program decides how
        // many are sent. A type that isn't listed keeps its value.
        switch (uniform.Type)
        {
            case UniformType.Float: _gl.Uniform1(uniform.Location, v.X); break;
            case UniformType.Int or UniformType.Bool: _gl.Uniform1(uniform.Location, Numbers.RoundToInt(v.X)); break;
            case UniformType.FloatVec2: _gl.Uniform2(uniform.Location, v.X, v.Y); break;
            case UniformType.FloatVec3: _gl.Uniform3(uniform.Location, v.X, v.Y, v.Z); break;
            case UniformType.FloatVec4: _gl.Uniform4(uniform.Location, v.X, v.Y, v.Z, v.W); break;
        }
    }

    private unsafe void SetMatrices(in Uniform uniform, Material material, PropertyBlock? block, in DrawMatrices matrices)
    {
        // Matrices of the draw win over an array of the same name in the material or block.
        if (matrices.TryGet(uniform.Id, out var matrix))
        {
            _gl.UniformMatrix4(uniform.Location, 1, false, (float*)&matrix);
            return;
        }
        if (material.FindFor(uniform.Id, block).Object is not Mat4[] values) return;
        // The shorter side sets the count: 20 matrices for a uniform of 32 change the first 20 and
        // leave the other 12 as they were.
        fixed (Mat4* first = values)
            _gl.UniformMatrix4(uniform.Location, (uint)Math.Min(values.Length, uniform.Length), false, (float*)first);
    }

    private uint Compile(ShaderType stage, IReadOnlyCollection<string> keywords)
    {
        // GLSL wants the version before all else. The defines have to precede the text that tests
        // them, and they don't shift the lines in messages, because the text begins with a line
        // mark of its own.
        var text = new StringBuilder("#version 330 core\n");
        text.Append(stage == ShaderType.VertexShader ? "#define VERTEX\n" : "#define FRAGMENT\n");
        foreach (var keyword in keywords) text.Append($"#define {keyword}\n");
        DeclareInstancedValues(text, stage, keywords.Contains(InstancedKeyword));
        text.Append(Shader.Source.Text);
        var handle = _gl.CreateShader(stage);
        _gl.ShaderSource(handle, text.ToString());
        _gl.CompileShader(handle);
        if (_gl.GetShader(handle, ShaderParameterName.CompileStatus) != 0) return handle;
        // The compiler names files by number.
        var log = FileNumber().Replace(_gl.GetShaderInfoLog(handle), m =>
            int.Parse(m.Groups[1].Value) is var file && file < Shader.Source.Files.Count ? $"{Shader.Source.Files[file]}:{m.Groups[2].Value}" : m.Value);
        throw new FormatException(log);
    }

    /// <summary>In a draw of many, they come with each instance; in a draw of one, like any other value.</summary>
    private void DeclareInstancedValues(StringBuilder text, ShaderType stage, bool isInstanced)
    {
        // The place in the list fixes the location: the third value, i = 2, is read from 14, so
        // whoever fills the instance buffer must keep this order. With instancing the fragment
        // stage gets no declaration, since attributes reach the vertex stage only.
        for (var i = 0; i < Shader.Instanced.Count; i++)
        {
            var name = ShaderIds.NameOf(Shader.Instanced[i]);
            if (!isInstanced) text.Append($"uniform vec4 {name};\n");
            else if (stage == ShaderType.VertexShader) text.Append($"layout(location = {FirstInstancedValue + i}) in vec4 {name};\n");
        }
    }

    private Uniform[] FindUniforms()
    {
        var found = new List<Uniform>();
        var unit = 0;
        var count = _gl.GetProgram(_program, ProgramPropertyARB.ActiveUniforms);
        // Needed for the sampler units, which are set below once and for good; Use only binds
        // textures to them.
        GpuDevice.Current.UseProgram(_program);
        for (var i = 0u; i < count; i++)
        {
            var name = _gl.GetActiveUniform(_program, i, out var length, out var type);
            var location = _gl.GetUniformLocation(_program, name);
            var samples = type is UniformType.Sampler2D or UniformType.SamplerBuffer;
            if (samples) _gl.Uniform1(location, unit);
            // An array is reported as "name[0]"; without the ending, its id is that of the plain
            // name under which values are set. A sampler keeps the unit that was just sent, and
            // only samplers use up units.
            found.Add(new Uniform
            {
                Id = ShaderIds.Of(name.Replace("[0]", "")),
                Location = location,
                Length = length,
                Type = type,
                Unit = samples ? unit++ : -1,
            });
        }
        return [.. found];
    }

    /// <summary>
    /// Finds "1:12" as well as "1(12)", the two ways in which drivers write file and line. Compile
    /// puts the path in place of the first number if there is such a file, and else leaves the
    /// match alone.
    /// </summary>
    [GeneratedRegex(@"\b(\d+)(?::|\()(\d+)")]
    private static partial Regex FileNumber();
}
