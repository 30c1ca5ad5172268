namespace Zelk.Input;

public static partial class InputMapping
{
    private static bool? _inputModulesEnabled;

    /// <summary>Input was blocked, or is free again: the interface has to choose anew who reads it.</summary>
    public static event Action? InputModulesChanged;

    public static void CheckInputModules()
    {
        if (_inputModulesEnabled == IsEnabled) return;
        _inputModulesEnabled = IsEnabled;
        InputModulesChanged?.Invoke();
    }
}
