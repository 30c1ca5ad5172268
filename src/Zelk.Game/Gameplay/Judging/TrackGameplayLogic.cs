namespace Zelk.Gameplay;

/// <summary>The rules by which notes are hit, held and missed.</summary>
public static partial class TrackGameplayLogic
{
    /// <summary>Judges a note as of now. True when it is finished and needs no further look.</summary>
    public static bool UpdateNoteState(PlayState playState, int noteIndex) => false;
}
