namespace Zelk.Gameplay;

/// <summary>How the player wants track and notes to look.</summary>
public sealed partial class PlaySettings
{
    /// <summary>1 takes notes away as soon as they have passed, 2 all but match notes.</summary>
    public int HideMissedNotes { get; set; }

    /// <summary>No flash over the wheel when a spin begins.</summary>
    public bool DisableSpinFlash { get; set; }

    /// <summary>0 for the built-in colours, else a set of the player's own.</summary>
    public int ColorProfile { get; set; }

    /// <summary>Null until the equipped skins are loaded.</summary>
    public NoteSkinConfig.CurrentSelectedMeshes? NoteMeshes { get; set; }

    /// <summary>While latency is measured, by ear instead of by eye.</summary>
    public bool ShowsOnlyWheelForCalibration { get; set; }

    public bool EnableColoredTrackLines { get; set; }

    // In percent.
    public int TrackLinesLength { get; set; } = 50;
    public int TrackLinesBrightness { get; set; } = 15;
    public int NoteBeamLength { get; set; } = 10;
    public int NoteBeamBrightness { get; set; } = 50;
    public int TrackOpacity { get; set; } = 85;
    public int TrackSkinSaturation { get; set; } = 50;
    public int TrackSkinOpacity { get; set; } = 50;
    public int TrackSkinNoteShadow { get; set; } = 80;

    /// <summary>Its colours turn once in four bars (1), a bar (2) or a beat (3).</summary>
    public int TrackSkinHueCycleStyle { get; set; }
}
