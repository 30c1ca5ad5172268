/*
 * Turns a note and the device last used for it into a translation key, an input text and an
 * appended picture. SetupString sorts the note into a kind, asks the play state for that kind's
 * controller, looks up the input's name and then picks one of three key tables. GetKeyForHands and
 * GetGenericKey fall back on GetKey for the notes they do not name, such as spins and scratches.
 */
namespace Zelk.Rendering;

/// <summary>What it says, with the picture of the player's own button.</summary>
public sealed partial class TutorialNoteVisual
{
    /// <summary>Writes the words anew. They change with the device that is used.</summary>
    /// <returns>That device.</returns>
    private IGameController? SetupString(PlayState playState, int noteIndex)
    {
        if (playState.NoteData is not { } notes) return null;
        var note = notes.GetNote(noteIndex);
        var isRelease = notes.GetDerivedData(noteIndex).IsTimedRelease;
        var isHeld = notes.GetDerivedData(noteIndex).MaxSustainPoints > 0;
        // The end of a section asks for something only if its release is timed; otherwise it
        // counts as neither tap nor beat and gets no words.
        var isWheelTap =
            note.IsColoredNoteToHit || note.IsFreestyleSection || (note.IsSectionContinuation && isRelease);
        var isBeat = note.IsDrumHit || (note.IsDrumHitExtension && isRelease);

        // The kind decides which controller is asked for, so a player who turns with one device
        // and taps with another sees the right one for each note.
        var kind = isWheelTap ? NoteType.Tap
            : isBeat ? NoteType.IsDrum
            : note.IsSpinner || note.IsScratchSection ? NoteType.Match
            : note.NoteType;
        var controller = playState.GetLastUsedControllerForNoteType(kind);
        // Hands reach for the wheel and the drum, and press nothing.
        var isByHand = XRSystem.Connected && controller is null or IXRGameController;
        // The order of the cases matters: turning and spinning are settled before the mobile
        // check, so an empty text there comes from their own lookups.
        var input = isByHand ? ""
            : note.IsNormalNote ? GetInputForTurning(controller)
            : note.IsSpinner ? GetKeyForSpin(controller, note.SpinDirection)
            : ZelkGame.IsMobile && controller == null ? ""
            : isBeat ? GetGlyphOrInputStringForCommand(controller, ZelkCommands.TapDrumButton)
            : isWheelTap ? GetGlyphOrInputStringForCommand(controller, ZelkCommands.TapWheelButton)
            : "";
        // Without an input to name, the generic words are used, since those of GetKey are written
        // around one.
        var key = isByHand ? GetKeyForHands(note, isHeld, isRelease)
            : input.IsNullOrEmpty() ? GetGenericKey(note, isHeld, isRelease)
            : GetKey(note, isHeld, isRelease);
        var append = state.dontTapAppend ?? "";
        if (note.IsSpinner && !isByHand)
        {
            // A positive SpinDirection is a spin to the left, while GetGlyphForDirection takes
            // left as below 0, hence the minus. With a picture showing the direction, the neutral
            // key is enough; a keyboard has no picture and keeps SpinLeft or SpinRight with the
            // key's name.
            append = GetGlyphForDirection(controller, -note.SpinDirection);
            if (append != "") key = "Tutorial_Spin";
        }
        // The controller is returned even without a text to write to, because ShowScratch needs
        // it.
        if (!translatedText.IsAlive()) return controller;
        translatedText.ParameterType = TranslatedText.ParamType.String;
        translatedText.Translation = key;
        (translatedText.StringParam1, translatedText.TextToAppend) = (input ?? "", append);
        return controller;
    }

    /// <summary>
    /// The release condition covers both codes of its arm, so an untimed end falls through to the
    /// empty key.
    /// </summary>
    private static string GetKey(Note note, bool isHeld, bool isRelease) => (int)note.type switch
    {
        Note.PositiveSpinCode => "Tutorial_SpinLeft",
        Note.NegativeSpinCode => "Tutorial_SpinRight",
        Note.ScratchSectionStartCode => "Tutorial_Scratch",
        Note.NormalNoteCode => "Tutorial_Match",
        Note.DrumStartCode => isHeld ? "Tutorial_Hold" : "Tutorial_Beat",
        Note.ColoredNoteToHit => "Tutorial_Tap",
        Note.FreestyleSectionStart => "Tutorial_Hold",
        Note.DrumEndCode or Note.SectionContinuationCode when isRelease => "Tutorial_Release",
        _ => "",
    };

    /// <summary>For those who play without buttons that have a name.</summary>
    private static string GetGenericKey(Note note, bool isHeld, bool isRelease) => (int)note.type switch
    {
        Note.DrumStartCode => isHeld ? "TutorialGeneric_HoldBeat" : "TutorialGeneric_TapBeat",
        Note.DrumEndCode => isRelease ? "TutorialGeneric_ReleaseBeat" : "",
        Note.ColoredNoteToHit => "TutorialGeneric_TapWheel",
        Note.FreestyleSectionStart => "TutorialGeneric_HoldWheel",
        Note.SectionContinuationCode => isRelease ? "TutorialGeneric_ReleaseWheel" : "",
        _ => GetKey(note, isHeld, isRelease),
    };

    private static string GetKeyForHands(Note note, bool isHeld, bool isRelease) => (int)note.type switch
    {
        Note.DrumStartCode => isHeld ? "TutorialGeneric_HoldBeat_XRAlt" : "TutorialGeneric_TapBeat_XRAlt",
        Note.DrumEndCode => isRelease ? "TutorialGeneric_ReleaseBeat_XRAlt" : "",
        Note.ColoredNoteToHit => "TutorialGeneric_TapWheel_XRAlt",
        Note.FreestyleSectionStart => "TutorialGeneric_HoldWheel_XRAlt",
        Note.SectionContinuationCode => isRelease ? "TutorialGeneric_ReleaseWheel_XRAlt" : "",
        _ => GetKey(note, isHeld, isRelease),
    };
}
