using System.Runtime.CompilerServices;

namespace Zelk.Chart;

/// <summary>
/// One entry of a chart: when, what, and where. What belongs together (the start, points and end of a hold) is put
/// together only when the chart is played.
/// </summary>
public partial struct Note : IEquatable<Note>, IComparable<Note>
{
    public const int NormalNoteCode = 0;
    public const int DrumStartCode = 1;
    public const int NegativeSpinCode = 2;
    public const int PositiveSpinCode = 3;
    public const int FreestyleSectionStart = 4;
    public const int SectionContinuationCode = 5;
    public const int ColoredNoteToHit = 8;
    public const int DrumEndCode = 11;
    public const int ScratchSectionStartCode = 12;
    public const int TypeCount = 13;

    private const int ValidTypes = 1 << NormalNoteCode | 1 << DrumStartCode | 1 << NegativeSpinCode |
        1 << PositiveSpinCode | 1 << FreestyleSectionStart | 1 << SectionContinuationCode | 1 << ColoredNoteToHit |
        1 << DrumEndCode | 1 << ScratchSectionStartCode;

    public TrackTick tick;
    public byte type;

    /// <summary>0 is blue, any other value red.</summary>
    public byte colorIndex;

    /// <summary>How far to the side of the track, 0 being its middle.</summary>
    public sbyte column;

    /// <summary>A variant of the kind, stored one higher; 0 means none.</summary>
    public byte unfilteredSize;

    public readonly bool IsValid => IsValidNoteType(type);

    public readonly bool IsNormalNote => type == NormalNoteCode;

    public readonly bool IsColoredNote => type is NormalNoteCode or ColoredNoteToHit;

    public readonly bool IsColoredNoteToHit => type == ColoredNoteToHit;

    public readonly bool IsDrumHit => type == DrumStartCode;

    public readonly bool IsDrumHitExtension => type == DrumEndCode;

    public readonly bool IsAnyDrumType => type is DrumStartCode or DrumEndCode;

    public readonly bool IsSpinner => type is NegativeSpinCode or PositiveSpinCode;

    public readonly bool IsFreestyleSection => type == FreestyleSectionStart;

    public readonly bool IsScratchSection => type == ScratchSectionStartCode;

    public readonly bool IsSectionStarter => IsSpinner || IsFreestyleSection || IsScratchSection;

    public readonly bool IsSectionContinuation => type == SectionContinuationCode;

    /// <summary>Drawn across the whole width of the track.</summary>
    public readonly bool IsWholeBarNote => IsAnyDrumType || IsSpinner || IsScratchSection;

    public readonly int Size => type == NormalNoteCode ? 1 : 2;

    /// <summary>-1 for a spin to the right, 1 for one to the left. Setting 0 makes it a match note.</summary>
    public int SpinDirection
    {
        readonly get => type switch
        {
            NegativeSpinCode => -1,
            PositiveSpinCode => 1,
            _ => 0,
        };
        set => type = value switch
        {
            < 0 => NegativeSpinCode,
            > 0 => PositiveSpinCode,
            _ => NormalNoteCode,
        };
    }

    public readonly int FreestyleEndType => Math.Max(unfilteredSize - 1, 0);

    public readonly NoteType NoteType => GetNoteTypeForCode(type);

    public readonly NoteColorType NoteColor => (int)type switch
    {
        NormalNoteCode or FreestyleSectionStart or ColoredNoteToHit => ColorIndexToNoteColorType(colorIndex),
        PositiveSpinCode => NoteColorType.SpinLeft,
        NegativeSpinCode => NoteColorType.SpinRight,
        DrumStartCode or DrumEndCode => NoteColorType.Beat,
        ScratchSectionStartCode => NoteColorType.Scratch,
        _ => NoteColorType.Default,
    };

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly bool MatchesNoteType(NoteType mask) => (NoteType & mask) != 0;

    public static bool IsValidNoteType(int code) => (uint)code < TypeCount && (ValidTypes >> code & 1) != 0;

    public static bool IsNoteTypePlaceable(int code) => IsValidNoteType(code);

    public static NoteType GetNoteTypeForCode(int code) => (NoteType)(1 << code);

    public static NoteType GetNoteTypeForSpinDirection(int direction) => direction switch
    {
        > 0 => NoteType.SpinLeftStart,
        < 0 => NoteType.SpinRightStart,
        _ => NoteType.None,
    };

    public static NoteColorType ColorIndexToNoteColorType(int colorIndex) =>
        colorIndex == 0 ? NoteColorType.NoteB : NoteColorType.NoteA;

    /// <summary>The next kind in the direction of the step (1 or -1) that an editor can place.</summary>
    public static int GetNextPlaceableNoteType(int code, int step)
    {
        do code = (code + step).Repeat(TypeCount);
        while (!IsNoteTypePlaceable(code));
        return code;
    }

    /// <summary>
    /// The order of a chart: by time, then kind, then column. Colour and variant take no part, so sort stably.
    /// </summary>
    public static int CompareNotes(Note a, Note b)
    {
        if (a.tick != b.tick) return a.tick < b.tick ? -1 : 1;
        return a.type != b.type ? a.type - b.type : a.column - b.column;
    }

    public readonly int CompareTo(Note other) => CompareNotes(this, other);

    public readonly bool Equals(Note other) =>
        tick == other.tick && type == other.type && colorIndex == other.colorIndex && column == other.column &&
        unfilteredSize == other.unfilteredSize;

    public override readonly bool Equals(object? obj) => obj is Note other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(tick, type, colorIndex, column, unfilteredSize);

    public override readonly string ToString()
    {
        var seconds = tick.ToSeconds();
        if (!IsColoredNote && !IsFreestyleSection) return $"{NoteType} at {seconds}";
        return $"{(colorIndex != 0 ? "Red" : "Blue")} {NoteType} ({column}) at {seconds:0.0}";
    }
}
