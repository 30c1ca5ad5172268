/*
 * Checks the sounds that are loaded from the settings: that each has something to hear, that note
 * ticks are short, and that decoding waits for its moment. The host is a field above the sounds,
 * so it exists before they are loaded, and Dispose ends it after each test.
 */
using System.Reflection;

namespace Zelk.Tests.Audio;

/// <summary>The sounds that come with the game.</summary>
public sealed class ContentSoundTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly SoundEffectAssets _sounds =
        ContentStore.Load<SoundEffectAssets>("settings", "SoundEffectAssetsSystem")!;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Everything_that_can_sound_does()
    {
        // Reflection brings in every public field of type SoundEffect, so a new one is tested
        // without a change here; sounds kept in lists have to be added by hand.
        var fields = typeof(SoundEffectAssets).GetFields(BindingFlags.Public | BindingFlags.Instance);
        var effects = fields.Where(static f => f.FieldType == typeof(SoundEffect))
            .Select(f => (f.Name, Effect: (SoundEffect)f.GetValue(_sounds)!)).ToList();
        effects.AddRange(_sounds.multiplierIncreaseSounds.Select(static e => ("multiplier", e)));
        effects.AddRange(_sounds.namedSounds.Select(static s => (s.name!, s.sound)));
        foreach (var rank in _sounds.levelCompleteRankSounds)
            effects.AddRange([("rank", rank.sound), ("rank", rank.achievedSound)]);

        Assert.Empty(effects.Where(static e =>
            e.Effect.IsEmpty || e.Effect.volume <= 0 || e.Effect.clips!.Any(IsSilent)).Select(static e => e.Name));
        Assert.Equal(["D+", "C", "B+", "A", "S+"], new[] { "D+", "C", "B+", "A", "S+" }.Where(
            rank => _sounds.levelCompleteRankSounds.Any(sound => sound.IsValidForRankStr(rank))));
    }

    [Fact]
    public void Notes_tick_no_longer_than_they_are_listened_for()
    {
        foreach (var type in Enum.GetValues<NoteSoundPlayer.NoteSoundType>())
            foreach (var clip in NoteSoundPlayer.GetSoundEffectForNoteSoundType(type, _sounds).clips ?? [])
                Assert.InRange(clip.Length, 0.02, 0.3);
    }

    [Fact]
    public void Sounds_keep_nobody_waiting_for_the_first_picture()
    {
        SoundEffectAssets.SetInstance(_sounds);
        var clip = _sounds.backSound.clips![0];
        // Without a window three steps leave the back sound undecoded. Once one is open, stepping
        // decodes it, while the last rank sound waits for DecodeWhatEndsSongs.
        _host.Step(3);
        Assert.False(clip.IsDecoded);
        Window.OpenOffscreen(new Int2(64, 64));
        _host.StepWhileLoading(() => clip.IsDecoded);
        var last = _sounds.levelCompleteRankSounds[^1].achievedSound.clips![0];
        Assert.False(last.IsDecoded);
        _sounds.DecodeWhatEndsSongs();
        _host.StepWhileLoading(() => last.IsDecoded);
        // Nobody puts coins into a desktop.
        Assert.False(_sounds.insertCoin.clips![0].IsDecoded);
    }

    /// <summary>
    /// A clip whose peak stays below 0.3 counts as silent. Samples are widened to int first,
    /// because Math.Abs throws on the lowest value of a narrow signed type.
    /// </summary>
    private static bool IsSilent(AudioClip clip) => clip.Samples.Max(static s => Math.Abs((int)s)) * clip.Unit < 0.3f;
}
