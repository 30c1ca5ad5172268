/*
 * Plays a short chart of taps and checks that a light of the keyboard rig goes from dark to lit.
 * The rig is handed to RGBSystem as a template with two small animators, and the system is updated
 * in the LateUpdate phase while a scripted player hits the notes.
 */
using Zelk.Rendering;
using Zelk.Services;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Practice;

/// <summary>What lit keyboards show of a play.</summary>
public sealed class KeyboardLightTests
{
    [Fact]
    public void Taps_light_up_the_keys_of_their_colour()
    {
        var host = new TestHost();
        GameTuning.Load();
        // Twelve taps, 500 apart, from 2000:t to 7500:t.
        var notes = string.Join(' ', Enumerable.Range(4, 12).Select(static i => $"{i * 500}:t"));
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host);
        (PlayerServiceManagerData.Instance?.EnablePeripheralRgb).SetValue(1);
        var rig = new SceneObject("Rig");
        var lights = rig.Add<RgbRT>();
        (lights.blueNoteAnimator, lights.redNoteAnimator) = (MakeLight(), MakeLight());
        var system = new RGBSystem();
        system.InitSettings(new RGBSystemSettings { rgbKeyboardTemplate = rig });
        host.Step();
        // Looked at before the system is updated, so a light that is lit later owes it to the
        // play.
        Assert.False(IsLit(RgbRT.Instance!.blueNoteAnimator) || IsLit(RgbRT.Instance.redNoteAnimator));
        FrameLoop.Add(FramePhase.LateUpdate, system.UpdateInitialised);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig), until: 8);
        Assert.True(IsLit(RgbRT.Instance.blueNoteAnimator) || IsLit(RgbRT.Instance.redNoteAnimator));

        static bool IsLit(Animator? light) => light!.GetCurrentStateInfo().IsName("Lit");

        Animator MakeLight()
        {
            var controller = new AnimatorController("Light").Bool("NoteHeld").Trigger("NoteHit").Trigger("Match");
            var layer = controller.Layer("Base");
            // Nothing leads back from Lit to Dark, so a single hit still shows when the run is
            // over.
            layer.State("Dark", new Clip("Dark")).To(layer.State("Lit", new Clip("Lit"))).When("NoteHit");
            var animator = new SceneObject("Light", rig.Transform).Add<Animator>();
            animator.Controller = controller;
            return animator;
        }
    }
}
