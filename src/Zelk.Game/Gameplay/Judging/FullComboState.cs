namespace Zelk.Gameplay;

/// <summary>
/// The worst grade of a combo that never broke; the values are those of <see cref="NoteTimingAccuracy"/>.
/// </summary>
public enum FullComboState
{
    None = 0,
    Okay = NoteTimingAccuracy.Okay,
    Good = NoteTimingAccuracy.Good,
    Great = NoteTimingAccuracy.Great,
    Perfect = NoteTimingAccuracy.Perfect,
    PerfectPlus = NoteTimingAccuracy.PerfectPlus,
}
