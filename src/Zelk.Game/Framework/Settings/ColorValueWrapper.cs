/*
 * Keeps one cached colour for each pair of note type and set number, its three parts stored as
 * integers. GetColorValueWrapper makes a wrapper on first request; a change then goes through
 * Change, which updates HSL, the stored numbers and the colour system's blender together. Set 0
 * has no stored numbers and keeps the defaults. ReloadColorWrappersIfNeeded has to run after the
 * player's data is exchanged, because the wrappers go on showing the copies they read before.
 */
namespace Zelk.Framework;

/// <summary>
/// The colour of one kind of note in one of the player's sets of colours. Its parts are stored as the bits of
/// fractions.
/// </summary>
public sealed class ColorValueWrapper
{
    private const int LastProfile = 5;
    private const float SmallestChange = 0.001f;

    /// <summary>
    /// Its keys are also the list of types that LoadColors and GetNextUnusedProfileIndex go
    /// through, so both skip a type left out here, and its default would be 0 in all three parts.
    /// </summary>
    private static readonly Dictionary<NoteColorType, Vector3> ColorDefaults = new()
    {
        [NoteColorType.NoteA] = new(0.9655f, 0.955f, 0.6f),
        [NoteColorType.NoteB] = new(0.58f, 0.922f, 0.517f),
        [NoteColorType.Beat] = new(0.28f, 0.82f, 0.5f),
        [NoteColorType.SpinLeft] = new(0.485f, 0.443f, 0.383f),
        [NoteColorType.SpinRight] = new(0.712f, 0.75f, 0.58f),
        [NoteColorType.Scratch] = new(0.091666f, 1f, 0.5f),
        [NoteColorType.Ancillary] = new(0.14f, 0.96f, 0.5f),
    };

    private static readonly Dictionary<(NoteColorType, int), ColorValueWrapper> AllColorWrappers = [];
    private static int _currentGenId;

    private readonly int _colorProfileIndex;
    private readonly Vector3 _hslDefault;
    private IntValueReference _hueValue, _saturationValue, _lightnessValue;

    static ColorValueWrapper() => StaticState.OnReset(static () =>
    {
        AllColorWrappers.Clear();
        _currentGenId = 0;
    });

    private ColorValueWrapper(NoteColorType noteType, int colorProfile)
    {
        (NoteType, _colorProfileIndex) = (noteType, colorProfile);
        // Only taken while it is 0. If a wrapper made after an exchange of data took the new
        // number, the reload would see no difference and leave the older wrappers with the former
        // colours.
        if (_currentGenId == 0) _currentGenId = PlayerServiceManager.CurrentGenerationId;
        _hslDefault = ColorDefaults.GetValueOrDefault(noteType);
        if (colorProfile > 0)
        {
            var name = GetKey(noteType, colorProfile);
            _hueValue = Refer(name + "Hue", _hslDefault.X);
            _saturationValue = Refer(name + "Saturation", _hslDefault.Y);
            _lightnessValue = Refer(name + "Lightness", _hslDefault.Z);
        }
        UpdateValues();
    }

    public NoteColorType NoteType { get; }

    public int ColorProfileIndex => _colorProfileIndex;

    /// <summary>Hue, saturation and lightness, each from 0 to 1.</summary>
    public Vector3 HSL { get; private set; }

    public float Hue { get => HSL.X; set => Change(HSL with { X = value }); }
    public float Saturation { get => HSL.Y; set => Change(HSL with { Y = value }); }
    public float Lightness { get => HSL.Z; set => Change(HSL with { Z = value }); }

    /// <param name="colorProfile">0 for the game's own colours, which stay as they are.</param>
    public static ColorValueWrapper GetColorValueWrapper(NoteColorType noteColorType, int colorProfile)
    {
        if (!AllColorWrappers.TryGetValue((noteColorType, colorProfile), out var wrapper))
            AllColorWrappers.Add(
                (noteColorType, colorProfile), wrapper = new ColorValueWrapper(noteColorType, colorProfile));
        return wrapper;
    }

    /// <summary>The first set in which nothing was changed; the first of all when there is none.</summary>
    public static int GetNextUnusedProfileIndex()
    {
        // Asking makes the missing wrappers of each set it looks at. If only the hue of Beat in
        // set 1 went from 0.28 to 0.3, the difference of 0.02 is above 0.001, so set 1 counts as
        // used and set 2 is next.
        for (var profile = 1; profile <= LastProfile; profile++)
            if (ColorDefaults.Keys.All(type => GetColorValueWrapper(type, profile).IsDefault(SmallestChange)))
                return profile;
        return 1;
    }

    /// <summary>Gives the colour system all colours of the sets from 0 up to the last one in use.</summary>
    public static void LoadColors(int lastProfile)
    {
        // A new wrapper hands over its colour in its constructor already; the call is for those
        // made earlier, perhaps while there was no ColorSystem to take it.
        foreach (var type in ColorDefaults.Keys)
            for (var profile = 0; profile <= lastProfile; profile++)
                GetColorValueWrapper(type, profile).UpdateBlender();
    }

    /// <summary>Takes the colours of another player's data.</summary>
    public static void ReloadColorWrappersIfNeeded()
    {
        if (_currentGenId == 0 || !Utils.UpdateValue(ref _currentGenId, PlayerServiceManager.CurrentGenerationId)) return;
        foreach (var wrapper in AllColorWrappers.Values) wrapper.UpdateValues();
    }

    public bool IsDefault(float epsilon)
    {
        var difference = Vector3.Abs(HSL - _hslDefault);
        return difference.X <= epsilon && difference.Y <= epsilon && difference.Z <= epsilon;
    }

    public void ResetDefault() => Change(_hslDefault);

    public void UpdateValues()
    {
        // Set 0 must not read the references, which its constructor never filled.
        HSL = _colorProfileIndex == 0 ? _hslDefault : new Vector3(
            ByteUtils.FromBinaryInt(_hueValue.GetValue()),
            ByteUtils.FromBinaryInt(_saturationValue.GetValue()),
            ByteUtils.FromBinaryInt(_lightnessValue.GetValue()));
        UpdateBlender();
    }

    /// <summary>Gives the colour to whatever is drawn with it.</summary>
    public void UpdateBlender() =>
        ColorSystem.Instance?.ColorBlenderForNoteColorType(NoteType, _colorProfileIndex)?.SetHSL(HSL.X, HSL.Y, HSL.Z);

    /// <summary>
    /// Stores all three parts even when one was set: Hue = 0.3 on an untouched NoteA writes 0.3,
    /// 0.955 and 0.6. For set 0 the change is dropped silently.
    /// </summary>
    private void Change(Vector3 hsl)
    {
        if (_colorProfileIndex == 0) return;
        HSL = hsl;
        _hueValue.SetValue(ByteUtils.ToBinaryInt(hsl.X));
        _saturationValue.SetValue(ByteUtils.ToBinaryInt(hsl.Y));
        _lightnessValue.SetValue(ByteUtils.ToBinaryInt(hsl.Z));
        UpdateBlender();
    }

    private static string GetKey(NoteColorType type, int profile)
    {
        // Beat becomes NoteBeat in set 1 and Col.2.NoteBeat in set 2; the constructor adds Hue,
        // Saturation or Lightness. With another spelling, colours already stored would not be
        // found.
        var name = type.ToString();
        if (!name.StartsWith("Note")) name = "Note" + name;
        return profile == 1 ? name : $"Col.{profile}.{name}";
    }

    private static IntValueReference Refer(string key, float defaultValue)
    {
        // The default has to be in the table before the constructor reads the value through
        // UpdateValues, so that an untouched set matches its defaults in IsDefault.
        PlayerValueDefaults.IntDefaults[key] = ByteUtils.ToBinaryInt(defaultValue);
        return new IntValueReference(key);
    }
}
