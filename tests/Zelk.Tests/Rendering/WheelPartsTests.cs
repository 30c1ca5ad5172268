/*
 * Checks single pieces of the wheel and the track against the state of a short play. Nearly all
 * tests go through Play, which sets up host, stage and song, lets 0.1 s pass and hands over the
 * run and its PlayState. Many use the chart "60000:t", whose only note is a minute away and
 * disturbs nothing. They change the state by hand and then call the update method that has to
 * react to it.
 */
using System.Numerics;
using Zelk.Gameplay;
using Zelk.Progression;
using Zelk.Rendering;
using Zelk.Services;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class WheelPartsTests
{
    [Theory]
    [InlineData(0, false, 30)]
    [InlineData(30, true, -60)]
    [InlineData(7.5, false, 37.5)]
    [InlineData(7.5, true, -52.5)]
    [InlineData(7, false, 23)]
    [InlineData(7, true, -67)]
    public void Grips_stand_still_while_their_notches_run_by(float angle, bool isMinSide, float degrees)
    {
        // The grip turns back by the angle of the wheel until half a notch of 15 degrees, then
        // jumps one notch on: 7 gives 30 - 7 = 23, but 7.5 gives 30 - 7.5 + 15 = 37.5. The min
        // side lies 90 degrees lower. FixAngle answers in radians.
        using var host = new TestHost();
        var grip = new SceneObject("Grip").Add<WheelGripObject>();
        grip.isMinSide = isMinSide;
        Assert.Equal(degrees * MathUtils.DegreesToRadians, grip.FixAngle(angle), 0.0001f);
    }

    [Fact]
    public void The_drawn_wheel_closes_wide_gaps_at_once_and_narrow_ones_softly() => Play("60000:t", static (_, play) =>
    {
        // With a frame of 1/60 s, a speed of 0.5 closes half of a narrow gap. The gap of 3 degrees
        // from 10 to 13 closes at once; the gap of 1 from 13 to 14 leaves the drawn angle at 13.5.
        var wheel = play.wheelState;
        (wheel.deltaTime, wheel.currentVisualLerpSpeed) = (1f / 60f, 0.5f);
        (wheel.currentAngle, wheel.visualAngle) = (13f, 10f);
        Wheel.UpdateWheelVisuals(play);
        Assert.Equal(13f, wheel.visualAngle, 0.001f);
        wheel.currentAngle = 14f;
        Wheel.UpdateWheelVisuals(play);
        Assert.Equal(13.5f, wheel.visualAngle, 0.001f);
    });

    [Fact]
    public void Wedges_cover_the_slots_round_the_track() => Play("60000:t", static (_, play) =>
    {
        var wedges = play.WheelVisuals!.WedgeMeshes;
        // The slot is the negative angle divided by 15, with halves going to the even number:
        // -22.5 gives 1.5 and so 2, -37.5 gives 2.5 and also 2, 100 gives -6.67 and so -7.
        foreach (var (angle, slot) in ((float, int)[])[(0f, 0), (-22.5f, 2), (-37.5f, 2), (100f, -7)])
        {
            play.wheelState.currentAngle = play.wheelState.visualAngle = angle;
            Wheel.UpdateWheelVisuals(play);
            for (var i = slot - 3; i < slot + 3; i++)
            {
                var wedge = wedges.GetWrappedElementOrDefault(i)!;
                var turn = Rotation.ToEuler(wedge.Transform.LocalRotation).Z;
                // The difference is wrapped, since the Euler angle and i * 15 may name the same
                // direction a full turn apart.
                Assert.Equal(0f, Wheel.WrapToHalfCircle(turn - i * 15f), 0.01f);
                // Slots can be negative, where i % 2 would give -1 for odd ones. Repeat keeps the
                // result at 0 or 1, so the colours go on alternating below zero.
                var color = i.Repeat(2) == 1 ? NoteColorType.NoteA : NoteColorType.NoteB;
                Assert.Equal(color, wedge.ColorApplier!.wedgeColorType);
            }
        }
    });

    [Fact]
    public void Effects_sleep_when_nobody_uses_them_and_stay_away_while_notes_fade() =>
        Play("60000:t", static (run, play) =>
    {
        var visuals = play.WheelVisuals!;
        var (particles, system) = (visuals.Particles, visuals.matchNote.a!);
        // Effects are held back right after the start, so emitting earlier would show nothing and
        // the test would fail for the wrong reason.
        WaitForEffects(run, play);
        particles.EmitAtAngle(system, 5f);
        Assert.True(system.ParticleCount > 0);
        // After 0.9 s the system is still active; after 1.1 s in all it has been let go and its
        // particles are gone.
        particles.Update(0.9f);
        Assert.Equal(1, particles.ActiveCount);
        particles.Update(0.2f);
        Assert.Equal((0, 0), (particles.ActiveCount, system.ParticleCount));

        // A value just short of 1 is already enough to keep effects away.
        play.FadeNotes(0.99f);
        particles.EmitAtAngle(system, 5f);
        Assert.Equal(0, system.ParticleCount);
    });

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void A_miss_leaves_a_mark_and_is_as_plain_as_the_player_likes(int type, bool isPlain) => Play("60000:t", (run, play) =>
    {
        PlayerSettingsProfileStore.Instance!.VisualMissEffectType!.SetValue(type);
        // The setting is changed in the profile, and one step of the host lets it reach the play.
        run.Rig.Host.Step();
        WaitForEffects(run, play);
        foreach (var miss in new[] { play.WheelVisuals!.tapOrMatchMiss!, play.WheelVisuals.drumMissSystem!, play.WheelVisuals.spinLeftFailSystem! })
        {
            play.WheelVisuals.Particles.EmitAtAngle(miss, 5f);
            // The system itself leaves one particle with either setting. Its children emit with
            // the value 1 and stay empty with 0, and each child is expected to have a
            // ParticleSystem.
            Assert.Equal(1, miss.ParticleCount);
            for (var i = 0; i < miss.Transform.ChildCount; i++)
                Assert.Equal(isPlain, miss.Transform.GetChild(i).Get<ParticleSystem>()!.ParticleCount > 0);
        }
    });

    [Fact]
    public void A_spin_that_ends_with_a_tap_shows_a_target_until_then() => Play("3000:> 4500:t", static (run, play) =>
    {
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        var visuals = play.WheelVisuals!;
        run.Run(player, until: 3.2);
        Assert.Single(visuals.ActiveSpinSwipes);
        run.Run(player, until: 4.3);
        Assert.Empty(visuals.ActiveSpinSwipes);
        // The material is kept, so the later reading of _Left comes from the same ring. It is
        // still full at 4.3 s, 0.2 s before the tap, has run down to 0 by 4.9 s, and the target is
        // gone by 5.8 s.
        var ring = Assert.Single(visuals.ActiveSpinTapTargets).Renderers[0].Material;
        Assert.Equal(1f, ring.GetFloat(ShaderIds.Of("_Left")));
        // The wheel flies on, over the place where the note was.
        run.Run(player, until: 4.9);
        Assert.Single(visuals.ActiveSpinTapTargets);
        Assert.Equal(0f, ring.GetFloat(ShaderIds.Of("_Left")), 0.01f);
        run.Run(player, until: 5.8);
        Assert.Empty(visuals.ActiveSpinTapTargets);
    });

    [Fact]
    public void Sparks_rise_along_the_edge_of_a_hold_that_is_held() => Play("3000:hr1 5000:.3", static (run, play) =>
    {
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        var edge = play.Container!.holdNoteEdgeStrips!.system!;
        // The rate is asked before the hold at 3 s, in its middle, and at 4.95 s, where the sparks
        // have stopped although 0.05 s of it are left.
        run.Run(player, until: 2.9);
        Assert.Equal(0f, edge.RateMultiplier);
        run.Run(player, until: 4);
        Assert.True(edge.RateMultiplier > 100f);

        // Its first point is where the hold's edge touches the rim.
        var hold = play.NoteData.GetSectionContainingTick<FreestyleSection>(play.CurrentTrackTick)!.Value;
        var columns = hold.GetMinMaxColumnForTick(play.CurrentTrackTick, false);
        // Half the size is added to the centre to get from the middle column to the edge. The rim
        // is the unit circle in the wheel's own space with angle 0 at the top, so the point is
        // (sin, cos), and the minus sign makes positive angles turn to the left.
        var (sin, cos) = MathF.SinCos(
            -Wheel.GetAngleOfColumn(columns.center + columns.size / 2f) * MathUtils.DegreesToRadians);
        var rim = play.WheelVisuals!.Transform.PointToWorld(new Vector3(sin, cos, 0f));
        Assert.Equal(0f, Vector3.Distance(edge.Shape.path[0].Position, rim), 0.01f);

        run.Run(player, until: 4.95);
        Assert.Equal(0f, edge.RateMultiplier);
    });

    [Fact]
    public void The_edges_of_the_track_flash_while_little_health_is_left() => Play("60000:t", static (_, play) =>
    {
        var track = play.Container!.SplineRenderer!;
        track.UpdateSpline(play);
        Assert.False(track.edgeSpectrumStrip!.Enabled);
        // Takes away all but 60, whatever the health was before. The strip changes only with the
        // next UpdateSpline.
        play.SubtractHealth(play.Health - 60);
        track.UpdateSpline(play);
        Assert.True(track.edgeSpectrumStrip.Enabled);
    });

    [Fact]
    public void Notes_have_colours_before_anybody_changes_one() => Play("60000:t", static (_, play) =>
    {
        // Goes through all profiles and all their colourings, since a single missing property
        // block would leave some note without a colour.
        for (var profile = 0; profile < ColorSystem.MostColorProfiles; profile++)
        {
            var look = ColorSystem.Instance!.GetNoteColorProfile(profile).NoteRenderingProperties!;
            for (var i = 0; i < look.ColoringCount; i++)
                Assert.NotNull(look.GetColouringForIndex(i).materialColoring![0]!.GetPropertyBlockForPlayState(play, default));
        }
    });

    [Fact]
    public void A_container_serves_one_play_after_the_other() => Play("60000:t", static (_, play) =>
    {
        var container = play.Container!;
        var (wheel, mask) = (play.WheelVisuals, container.RenderingLayerMask);
        // The mask has bits 10 and 17 set. It is compared again after the wheel was exchanged,
        // since new wedge renderers have to take it over.
        Assert.Equal(0x20400u, mask);
        ItemSystem.Instance!.Wheels.Equip(0, "wheel.razor", null);
        // Called a second time on the same container, it must keep the WheelVisuals object that
        // others already hold.
        container.CreateVisuals();
        Assert.Same(wheel, container.WheelVisuals);
        Assert.Equal(mask, wheel!.WedgeMeshes[0].ColorApplier!.ColoredRenderers[0]!.RenderingLayerMask);
        container.Return();
        Assert.Null(container.PlayState);
    });

    /// <summary>Right after the start there are none.</summary>
    private static void WaitForEffects(SongRun run, PlayState play) => run.Rig.Host.StepUntil(() => play.IsVisualFeedbackAllowed, atMost: 10);

    private static void Play(string notes, Action<SongRun, PlayState> act)
    {
        var host = new TestHost(graphics: true);
        using var stage = new PlayStage { IsSeen = false };
        using var run = new SongRun(TestSongs.Chart(notes, TestSongs.Clip()), host);
        // The song runs a moment without a player, so that the play and its visuals exist before
        // the test touches them.
        run.Run(player: null, until: run.Time + 0.1);
        act(run, SongRun.Play);
    }
}
