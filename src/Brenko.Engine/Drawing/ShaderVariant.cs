/*
 * Builds and owns one linked program for a shader and a set of keywords. The constructor compiles
 * the same source once for each stage, links both and then lists the active uniforms, so whoever
 * draws knows where each value goes. A failure in compiling or linking comes out as a
 * FormatException, which Shader.GetVariant catches and remembers as null.
 */
using System.Text;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>A shader compiled with a set of keywords.</summary>
internal sealed partial class ShaderVariant
{
    /// <param name="Unit">Of the texture or buffer that it samples.</param>
    public readonly record struct Uniform(int Id, int Location, UniformType Type, int Unit);

    /// <summary>
    /// Kept to be compared with the window's present one, which is how IsLost notices that the
    /// program is gone.
    /// </summary>
    private readonly GL _gl;
    private readonly uint _program;

    public ShaderVariant(Shader shader, IReadOnlyCollection<string> keywords)
    {
        _gl = Window.Gl;
        Shader = shader;
        _program = _gl.CreateProgram();
        uint vertex = Compile(ShaderType.VertexShader, keywords), fragment = Compile(ShaderType.FragmentShader, keywords);
        _gl.AttachShader(_program, vertex);
        _gl.AttachShader(_program, fragment);
        _gl.LinkProgram(_program);
        // Still attached, the stages are only marked here; the card frees them together with the
        // program.
        _gl.DeleteShader(vertex);
        _gl.DeleteShader(fragment);
        if (_gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0) throw new FormatException(_gl.GetProgramInfoLog(_program));
        Uniforms = FindUniforms();
    }

    public Shader Shader { get; }

    public Uniform[] Uniforms { get; }

    /// <summary>Its window was closed, and with it went the program.</summary>
    public bool IsLost => !Window.CanDraw || Window.Gl != _gl;

    public void Use() => _gl.UseProgram(_program);

    private uint Compile(ShaderType stage, IReadOnlyCollection<string> keywords)
    {
        // The version has to come before everything else but comments and blanks, so the defines
        // follow it. VERTEX or FRAGMENT selects the stage's part of the shared text.
        var text = new StringBuilder("#version 330 core\n");
        text.Append(stage == ShaderType.VertexShader ? "#define VERTEX\n" : "#define FRAGMENT\n");
        foreach (var keyword in keywords) text.Append($"#define {keyword}\n");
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

    /// <summary>
    /// Lists only what the linked program really uses: a uniform that the driver dropped is missing
    /// here, even if the source declares it.
    /// </summary>
    private Uniform[] FindUniforms()
    {
        var found = new List<Uniform>();
        var unit = 0;
        var count = _gl.GetProgram(_program, ProgramPropertyARB.ActiveUniforms);
        // Uniform1 writes to the program in use, so this one must be current before the samplers
        // get their units. It stays in use afterwards.
        _gl.UseProgram(_program);
        for (var i = 0u; i < count; i++)
        {
            var name = _gl.GetActiveUniform(_program, i, out _, out var type);
            var location = _gl.GetUniformLocation(_program, name);
            var samples = type is UniformType.Sampler2D or UniformType.SamplerBuffer or UniformType.SamplerCube;
            if (samples) _gl.Uniform1(location, unit);
            // Units count samplers alone: a sampler, a vec4 and another sampler get 0, -1 and 1.
            found.Add(new Uniform(ShaderIds.Of(name), location, type, samples ? unit++ : -1));
        }
        return [.. found];
    }

    [GeneratedRegex(@"\b(\d+)(?::|\()(\d+)")]
    private static partial Regex FileNumber();
}
