/*
 * Checks what moves in the worlds at given moments of a song: stones, flowers, the beam, lamps, a
 * ferry and its horn. Start loads a song with a fresh PlayState, Run moves song and host on
 * together frame by frame, and Find then takes an object from the world in front, so that its
 * state can be compared. The ferry test plays through SongRun instead, because it depends on the
 * distance covered and on what is heard.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

/// <summary>What moves in the worlds, with the music and by itself.</summary>
public class LivingWorldTests
{
    private const string Harbour = "6f1c2a90e3b74d51a8c0b1d2e3f40001";

    private readonly TestHost _host = new(graphics: true);

    [Fact]
    public void Stones_lift_off_with_a_chorus_and_sink_after_it()
    {
        using var world = new WorldStage(_host);
        var (handle, play) = Start(world, "TwoMoons");
        Assert.InRange(HeightAt(52), -2f, 0f);
        Assert.InRange(HeightAt(64), 1.5f, 3f);
        Assert.InRange(HeightAt(102), -2f, 0f);

        float HeightAt(double time)
        {
            // Four seconds are played from the given time, so that the stones can get where they
            // belong before they are measured.
            Run(handle, play, time, seconds: 4);
            return Find("Lifted").LocalPosition.Y;
        }
    }

    [Fact]
    public void Flowers_open_as_the_music_fills()
    {
        using var world = new WorldStage(_host);
        var (handle, play) = Start(world, "IronGarden");
        Run(handle, play, 20, seconds: 3);
        Assert.Equal(0.3f, Find("Flower 0").LocalScale.X, 2);
        Run(handle, play, 90, seconds: 3);
        Assert.Equal(1.1f, Find("Flower 0").LocalScale.X, 2);
    }

    [Fact]
    public void What_stands_in_the_sky_follows_the_form_of_the_song()
    {
        using var world = new WorldStage(_host);
        // In the verse, in the chorus and in the verse after it: the beam stays on.
        Assert.Equal([0f, 1f, 1f], Look("HoldTheLight", [25, 45, 80], static () => Find("Beam").LocalScale.X));
        // Comes down from 110 between the first two looks and is not taken back up in the third.
        Assert.Equal([110f, 13.9f, 13.9f], Look("VelvetStatic", [20, 50, 70], static () => Find("At").LocalPosition.Y));
        // The moons meet when the tempo shifts, the cogs stand still until the drop.
        Assert.Equal([0f, -20f, 10f], Look("TwoMoons", [30, 42, 75], static () => Find("Red").LocalPosition.X));
        // An enabled animation counts as 1, since Look compares floats.
        Assert.Equal([0f, 1f, 0f], Look("IronGarden", [30, 55, 75], static () => Find("Iron").SceneObject.Get<TrackAnimation>()!.Enabled ? 1f : 0f));

        // One lamp after the other.
        Assert.Equal([3f, 7f, 9f], Look("GlassCarousel", [20, 70, 100], static () =>
        {
            var lamps = Find("Lamps");
            return Enumerable.Range(0, lamps.ChildCount).Count(i => lamps.GetChild(i).SceneObject.ActiveSelf);
        }));

        IEnumerable<float> Look(string song, double[] times, Func<float> see)
        {
            var (handle, play) = Start(world, song);
            // The times rise and share one PlayState, so each look builds on the one before.
            // ToArray runs them once and for all; a lazy sequence would play again whenever it is
            // read.
            return times.Select(time =>
            {
                Run(handle, play, time, seconds: 4);
                return MathF.Round(see(), 1);
            }).ToArray();
        }
    }

    [Fact]
    public void A_ferry_comes_by_once()
    {
        using var world = new WorldStage(_host);
        world.Stage.IsSeen = false;
        // Works on a copy, so the loaded settings keep their crowd sound.
        var sounds = DataAsset.Copy(GameLook.SettingsOf<SoundEffectAssets>("SoundEffectAssetsSystem"));
        // Nobody cheers, so that the horn is heard alone.
        sounds.endSongCrowdSound = default;
        SoundEffectAssets.SetInstance(sounds);
        using var run = new SongRun(world.Prepare(TestSongs.Chart("3000:t 20000:t", TestSongs.Clip()), Harbour), _host);
        var length = SongRun.Play.TrackData!.GameplayEndTick.ToSeconds();
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        // The ferry counts as there when it is less than 40 ahead of the distance covered; only
        // the look at 0.36 of the song may find it.
        Assert.Equal([false, true, false, false], new[] { 0.2, 0.36, 0.6, 0.9 }.Select(share =>
        {
            run.Run(player, until: length * share);
            return Find("Course").Position.Z - BackgroundActiveLayer.MainActive!.CurrentUnwrappedDistance is > 0f and < 40f;
        }));

        run.Run(player, until: length * 0.985);
        // Hearing starts here, so the first stretch has to be silent and what is found after it is
        // the horn.
        _host.Sound.Listen();
        run.Run(player, until: length * 0.988);
        Assert.All(_host.Sound.Heard, static x => Assert.Equal(0f, x));
        run.Run(player, until: length + 0.5);
        Assert.Contains(_host.Sound.Heard, static x => x > 0.02f);
    }

    [Theory]
    [InlineData("TwoMoons", "Canyon moons landmark")]
    [InlineData("FirstRoad", "Canyon sunset landmark")]
    [InlineData("HoldTheLight", "Harbour lamp landmark")]
    public void The_sky_shows_what_is_on_the_cover(string song, string landmark)
    {
        using var world = new WorldStage(_host);
        var (handle, play) = Start(world, song);
        Run(handle, play, 5, seconds: 0.1);
        Assert.Equal(landmark, Find("Landmark").GetChild(0).Name);
    }

    private static (PlayableTrackDataHandle, PlayState) Start(WorldStage world, string song)
    {
        world.Stage.IsSeen = false;
        var handle = world.Load(song);
        return (handle, new PlayState(handle, 0));
    }

    /// <summary>
    /// Song time alone is not enough, since what moves by itself needs host steps. So each sixtieth
    /// of a second sets the tick, updates the chunks and steps once; four seconds make about 240
    /// rounds.
    /// </summary>
    private void Run(PlayableTrackDataHandle handle, PlayState play, double time, double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += 1 / 60.0)
        {
            play.CurrentTrackTick = (time + passed).ToTrackTick();
            BackgroundManager.Instance!.UpdateBackgroundChunks(handle, play);
            _host.Step();
        }
    }

    private static Transform Find(string name)
    {
        var all = new List<Transform>();
        BackgroundActiveLayer.MainActive!.InstancesContainer!.SceneObject.GetAllInDescendants(all);
        // The first match counts; a missing name throws and fails the test.
        return all.First(t => t.Name == name);
    }
}
