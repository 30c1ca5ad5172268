namespace Brenko.Engine;

/// <summary>
/// While one is open, every scene object that is made belongs to a template: an inert tree to copy from.
/// </summary>
public readonly ref struct TemplateScope
{
    private static int _open;

    static TemplateScope() => StaticState.OnReset(() => _open = 0);

    public static bool IsOpen => _open > 0;

    public static TemplateScope Open()
    {
        _open++;
        return default;
    }

    public void Dispose() => _open--;
}
