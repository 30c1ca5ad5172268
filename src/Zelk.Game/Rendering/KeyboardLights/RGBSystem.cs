/*
 * Passes the active states of the running play on to the animators behind the keyboard lights.
 * UpdateInitialised reads the states once and hands moments such as hits and matches over as
 * triggers, lasting ones such as holds and spins as bools. It needs an RgbRT that exists and is
 * wanted, and otherwise does nothing.
 */
namespace Zelk.Rendering;

/// <summary>Lets lit keyboards show what is played. The game doesn't start it by itself.</summary>
public sealed class RGBSystem : GameSystemSingleton<RGBSystem, RGBSystemSettings>
{
    private static readonly int NoteHeld = Animator.Hash("NoteHeld"), Enabled = Animator.Hash("Enabled");
    private static readonly int NoteHit = Animator.Hash("NoteHit"), Match = Animator.Hash("Match");

    public static void GenerateNewKeyboardRT()
    {
        if (Instance != null) RgbRT.Instance?.GenerateNewKeyboardRT(null);
    }

    public override void UpdateInitialised()
    {
        if (RgbRT.Instance is not { } lights || !RgbRT.IsWanted) return;
        // Outside a running play, and in a preview, no flag is set, so no trigger is given and the
        // bools below switch off whatever was still lit.
        var now = GameStates.PlayingTrack.IsAndShouldBeActive() && PlayState.Active is { IsPreview: false } play ? play.activeStates : default;
        Trigger(lights.blueNoteAnimator, Match, now.blueMatch);
        Trigger(lights.redNoteAnimator, Match, now.redMatch);
        Trigger(lights.blueNoteAnimator, NoteHit, now.blueTap);
        Trigger(lights.redNoteAnimator, NoteHit, now.redTap);
        Trigger(lights.beatAnimator, NoteHit, now.beat);
        // Unlike the triggers, the bools are written when false too, which is what ends a hold.
        lights.beatAnimator.Alive()?.SetBool(NoteHeld, now.beatHold);
        lights.blueNoteAnimator.Alive()?.SetBool(NoteHeld, now.blueFreestyle);
        lights.redNoteAnimator.Alive()?.SetBool(NoteHeld, now.redFreestyle);
        lights.leftSpinAnimator.Alive()?.SetBool(Enabled, now.greenLeftSpin);
        lights.rightSpinAnimator.Alive()?.SetBool(Enabled, now.purpleRightSpin);
        lights.scratchAnimator.Alive()?.SetBool(Enabled, now.scratchZone);
    }

    private static void Trigger(Animator? animator, int hash, bool isGiven)
    {
        if (isGiven) animator.Alive()?.SetTrigger(hash);
    }
}
