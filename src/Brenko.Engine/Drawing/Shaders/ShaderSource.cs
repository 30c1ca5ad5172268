using System.Text;

namespace Brenko.Engine;

/// <summary>
/// The text of a shader with all that it includes. Included files are named from the folder "shaders"; line marks lead
/// faults of the compiler back to file and line.
/// </summary>
internal sealed class ShaderSource
{
    private readonly StringBuilder _text = new();
    private readonly string _root;

    public ShaderSource(string path)
    {
        Path = path;
        _root = FindRoot(path);
        Append(path);
        Text = _text.ToString();
    }

    public string Path { get; }

    public string Text { get; }

    /// <summary>Lines for the engine, not for the compiler.</summary>
    public List<string> Directives { get; } = [];

    /// <summary>By the numbers that the compiler names them with.</summary>
    public List<string> Files { get; } = [];

    private static string FindRoot(string path)
    {
        for (var folder = System.IO.Path.GetDirectoryName(path); folder is not null; folder = System.IO.Path.GetDirectoryName(folder))
            if (System.IO.Path.GetFileName(folder) == "shaders") return folder;
        return System.IO.Path.GetDirectoryName(path)!;
    }

    private void Append(string path)
    {
        if (Files.Contains(path)) return;
        var file = Files.Count;
        Files.Add(path);
        _text.Append($"#line 1 {file}\n");
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            if (line.StartsWith("#include "))
            {
                Append(System.IO.Path.Combine(_root, line["#include ".Length..].Trim().Trim('"')));
                _text.Append($"#line {number + 1} {file}\n");
                continue;
            }
            var isDirective = line.StartsWith("#property ") || line.StartsWith("#state ") || line.StartsWith("#instanced ");
            if (isDirective) Directives.Add(line);
            _text.Append(isDirective ? "" : line).Append('\n');
        }
    }
}
