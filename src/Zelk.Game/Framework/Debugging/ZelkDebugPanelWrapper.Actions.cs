/*
 * Supplies the panel's actions as tuples of category, name and delegate. The constructor calls
 * MakeActions once and keeps the array in Actions; nothing runs until a caller invokes a delegate.
 */
namespace Zelk.Framework;

public sealed partial class ZelkDebugPanelWrapper
{
    /// <summary>How long "Wait" holds everything up.</summary>
    public int SleepTimeInMs = 1000;

    /// <summary>
    /// Not static, because "Wait" reads SleepTimeInMs when it runs and so follows later changes.
    /// </summary>
    private (string, string, Action)[] MakeActions() =>
    [
        ("Test Config", "Wait", () => Thread.Sleep(SleepTimeInMs)),
        ("Translations", "CycleLanguage", static () => TranslationSystem.Instance?.CycleLanguage()),
        ("", "ResetPlayerPrefs", ResetPlayerPrefs),
        ("", "DeleteSaveData", static () => PlayerServiceManager.Instance?.ResetData()),
        ("", "ManualAuth", static () => PlayerServiceManager.Instance?.Login(null)),
        ("", "OpenEditor", static () => InputMapping.AddVirtualPress(ZelkCommands.ToggleEditor)),
    ];

    private static void ResetPlayerPrefs()
    {
        Preferences.DeleteAll();
        PlayerServiceManager.Instance?.ClearCache();
        DebugOptions.Load();
    }
}
