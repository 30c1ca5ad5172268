namespace Zelk.Services;

/// <summary>For a long streak, in the middle of a play.</summary>
[StoredType("ZelkStreaker_Achievement")]
public sealed class ZelkStreaker_Achievement : Achievement
{
    private const int Streak = 300;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnNoteCleared += static (achievement, args) =>
    {
        if (args.Play is { playStateStatus: PlayStateStatus.Playing, IsInPracticeMode: false, IsPreview: false, Combo: >= Streak }) achievement.SetUnlock(true);
    };
}
