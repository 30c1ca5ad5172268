/*
 * Finds the materials, mesh and texture override for a note, and keeps the colour profiles that
 * these come from. A lookup takes the profile from the player's settings, chooses its valid or
 * invalid look, and picks the entry for the kind of note; where notes, meshes or look are missing,
 * it returns an empty NoteLook. StartNoteColors subscribes to the static event for colour changes,
 * and StopNoteColors must follow it to unsubscribe and destroy the buffers.
 */
using NoteMeshes = GameSystems.ItemConfig.NoteSkinConfig.NoteSkinMeshes.Meshes;

namespace Zelk.Rendering;

/// <summary>The colours and the look of notes.</summary>
public partial class ColorSystem
{
    /// <summary>
    /// A profile's place in the list is its index, so profiles are only added at the end.
    /// </summary>
    private readonly List<NoteColorProfile> _noteColorProfiles = [];

    /// <summary>Everything that draws one note.</summary>
    public readonly record struct NoteLook(
        NoteTypeRenderingProperties Properties, Mesh? Mesh, NoteSkinConfig.NoteTextureOverride TextureOverride);

    /// <summary>Makes the profile when it is first asked for.</summary>
    public NoteColorProfile GetNoteColorProfile(int colorProfileIndex)
    {
        // Indices out of range are moved to the nearest profile: -1 becomes 0 and 12 becomes 7.
        colorProfileIndex = colorProfileIndex.Clamp(0, MostColorProfiles - 1);
        // Fills gaps as well: with two profiles, a request for index 4 makes 2, 3 and 4.
        while (_noteColorProfiles.Count <= colorProfileIndex)
        {
            var profile = new NoteColorProfile(_noteColorProfiles.Count);
            // Added before it is initialised, so that a colour change reported meanwhile finds
            // this profile instead of making another.
            _noteColorProfiles.Add(profile);
            if (Settings != null) profile.Initialise(Settings);
        }
        return _noteColorProfiles[colorProfileIndex];
    }

    public GameplayColorBlender? ColorBlenderForNoteColorType(NoteColorType noteColorType, int colorProfileIndex) =>
        GetNoteColorProfile(colorProfileIndex).GetBlender(noteColorType);

    public NoteLook GetRenderingPropertiesForNote(NoteSkinConfig.CurrentSelectedMeshes? meshes, PlayState playState, int noteIndex)
    {
        if (playState.NoteData is not { } noteData || meshes is null) return default;
        var note = noteData.GetNote(noteIndex);
        var isInvalid = IsInvalid(playState, noteIndex);
        if (LookFor(playState, isInvalid) is not { } look) return default;

        // A drum end that is no release fails its guard and gets the empty entry, like a type that
        // isn't listed.
        var (kind, mesh) = (int)note.type switch
        {
            Note.ColoredNoteToHit or Note.FreestyleSectionStart =>
                (look.coloredNotes.GetElementOrDefault(note.colorIndex).tapNote, meshes.GetColored(note.colorIndex).tap),
            Note.NormalNoteCode =>
                (look.coloredNotes.GetElementOrDefault(note.colorIndex).normal, meshes.GetColored(note.colorIndex).match),
            Note.DrumStartCode => (look.drumNote, meshes.beat),
            Note.DrumEndCode when IsReleaseOfDrum(noteData, noteIndex) => (look.drumHoldRelease, meshes.beatRelease),
            Note.NegativeSpinCode => (look.spinRight, meshes.spinRight),
            Note.PositiveSpinCode => (look.spinLeft, meshes.spinLeft),
            Note.SectionContinuationCode => LookOfHoldRelease(look, meshes, playState, noteData, noteIndex),
            _ => default,
        };
        // The entry is a copy of a struct, so the base size doesn't pile up in the profile: 0.5
        // and a base of 0.1 give 0.6 on each call. The arrays of materials in it are still shared
        // with the profile.
        kind.quadSettings.size += look.baseQuadSize;
        (kind.alpha, kind.quadAlpha) = (look.overallAlpha, look.overallQuadAlpha);
        return new NoteLook(kind, mesh.GetMesh(isInvalid), mesh.textureOverride);
    }

    /// <summary>The body of a held beat.</summary>
    public NoteLook GetRenderingPropertiesForNoteSegment(PlayState playState, int noteIndex)
    {
        if (playState.NoteData is not { } noteData || !noteData.GetNote(noteIndex).IsDrumHit) return default;
        var isInvalid = IsInvalid(playState, noteIndex);
        if (LookFor(playState, isInvalid) is not { } look || playState.Settings.NoteMeshes is not { } meshes) return default;
        var kind = look.drumHoldSegment;
        // Without a material there is no mark on the track, so the body of a hold shows its mesh
        // alone.
        kind.quadSettings = default;
        kind.alpha = look.overallAlpha;
        return new NoteLook(kind, meshes.beatHoldSegment.GetMesh(isInvalid), meshes.beatHoldSegment.textureOverride);
    }

    private void StartNoteColors()
    {
        _noteColorProfiles.Clear();
        GameplayColorBlender.OnNoteColorChanged += OnNoteColorChanged;
        // Makes profiles 0 and 1. It comes after subscribing, so that changes reported while they
        // are set up arrive.
        GetNoteColorProfile(1);
    }

    private void StopNoteColors()
    {
        // Comes before the list is emptied, as a later change would make new profiles through
        // GetNoteColorProfile.
        GameplayColorBlender.OnNoteColorChanged -= OnNoteColorChanged;
        foreach (var profile in _noteColorProfiles) EngineObject.DestroyNow(profile.NoteColorsBuffer);
        _noteColorProfiles.Clear();
    }

    private void OnNoteColorChanged(NoteColorType type, int profile) => GetNoteColorProfile(profile).OnNoteColorChanged(type);

    private NoteRenderingProperties? LookFor(PlayState playState, bool isInvalid)
    {
        var profile = GetNoteColorProfile(playState.Settings.ColorProfile);
        return isInvalid ? profile.InvalidNoteRenderingProperties : profile.NoteRenderingProperties;
    }

    /// <summary>
    /// A note that is still being sustained keeps its valid look even when it is marked as
    /// invalidated.
    /// </summary>
    private static bool IsInvalid(PlayState playState, int noteIndex) =>
        playState.ShouldDisplayAsInvalidated(noteIndex) && !playState.ScoreState.GetSustainState(noteIndex).IsSustained;

    private static bool IsReleaseOfDrum(PlayableNoteData noteData, int noteIndex) =>
        noteData.GetDrumForNoteIndex(noteIndex) is { endType: DrumNote.EndType.Release } drum && drum.LastNoteIndex == noteIndex;

    /// <summary>
    /// Only the last note of a section that ends in a release gets a look. The colour is that of
    /// the section, not of the note.
    /// </summary>
    private static (NoteTypeRenderingProperties, NoteMeshes) LookOfHoldRelease(NoteRenderingProperties look,
        NoteSkinConfig.CurrentSelectedMeshes meshes, PlayState playState, PlayableNoteData noteData, int noteIndex)
    {
        if (noteData.FreestyleSections.GetSectionForNote(noteIndex) is not { } section ||
            section.LastNoteIndex != noteIndex || section.endType != FreestyleSection.EndType.Release) return default;
        // Once both its ends are done with, a hold is gone.
        if (playState.ScoreState.GetSustainState(section.FirstNoteIndex).IsDoneWith &&
            playState.ScoreState.GetNoteState(noteIndex).IsDoneWith) return default;
        return (look.coloredNotes.GetElementOrDefault(section.color).freestyleSectionRelease, meshes.GetColored(section.color).holdRelease);
    }
}
