using System.Reflection;

namespace Zelk.Framework;

/// <summary>Switches for those who build the game.</summary>
public static partial class DebugOptions
{
    // Play.
    public static bool AllowFailure = true;
    public static bool AllowMultiplierSounds;
    public static bool EnableTimingFeedback = true;
    public static bool EnableNoteParticles = true;
    public static float InvincibilityDurationAfterUsingEditor = 0.1f;

    /// <summary>Keeps what the wheel was told, frame by frame.</summary>
    public static bool RecordInput;
    public static bool EngageWheelWithJoysticks;

    /// <summary>The mouse stands in for a finger.</summary>
    public static bool SimulateTouchesWithMouse;

    // Track and HUD.
    public static bool HideHud;
    public static bool EnableTrackCamera = true;
    public static bool ShowTimingLeniencyOfNotes;
    public static bool ShowWheelSpinFeedbackOnTrack;
    public static bool ShowWheelShakeOnTrack;

    /// <summary>By its index; -1 for none.</summary>
    public static int ShowWheelInputMethodDebug = -1;
    public static float DebugTrackSpeed = 1f;
    public static float DebugTrackOffset;

    // Sound. Songs do not go through the mixer.
    public static bool BoostMusicVolume;

    /// <summary>In decibels.</summary>
    public static float BoostMusicVolumeLevel;

    /// <summary>What the mixer said before; negative while it was not asked.</summary>
    public static float defaultVolumeInternal = -1f;

    // World.
    public static bool EnableSpectrumProcessor = true;
    public static bool EnableBackgroundCameras = true;
    public static bool EnableBackgroundChunks = true;
    public static bool EnableFacetedGroundMesh = true;

    /// <summary>Every song is played before this background; -1 for its own.</summary>
    public static int DebugBackgroundOverride = -1;

    private static readonly FieldInfo[] Fields =
        typeof(DebugOptions).GetFields(BindingFlags.Public | BindingFlags.Static);
    private static readonly object?[] Defaults = [.. Fields.Select(static field => field.GetValue(null))];

    static DebugOptions() => StaticState.OnReset(static () =>
    {
        for (var i = 0; i < Fields.Length; i++) Fields[i].SetValue(null, Defaults[i]);
    });

    /// <summary>Takes what was saved; the others stay as they are.</summary>
    public static void Load()
    {
        foreach (var field in Fields)
            field.SetValue(null, field.GetValue(null) switch
            {
                bool on => Preferences.GetInt(KeyOf(field), on ? 1 : 0) != 0,
                int number => Preferences.GetInt(KeyOf(field), number),
                float number => Preferences.GetFloat(KeyOf(field), number),
                string text => Preferences.GetString(KeyOf(field), text),
                var other => other,
            });
        RecordInput = false;
    }

    public static void Save()
    {
        foreach (var field in Fields)
            switch (field.GetValue(null))
            {
                case bool on: Preferences.Set(KeyOf(field), on ? 1 : 0); break;
                case int number: Preferences.Set(KeyOf(field), number); break;
                case float number: Preferences.Set(KeyOf(field), number); break;
                case string text: Preferences.Set(KeyOf(field), text); break;
            }
    }

    private static string KeyOf(FieldInfo field) => "DebugOptions." + field.Name;
}
