/*
 * Follows song files from the disk to the speakers: files that players put into the custom folder,
 * damaged ones, and songs of the game itself. Most tests write a file under the test's own data
 * folder, then either play it by its asset name or load it straight from its path. AssertHeard
 * does the playing and compares each sample with the formula that the file was made from. Loading
 * runs in the background, so tests wait for its result before they check anything.
 */
using Zelk.Tests.Audio;

namespace Zelk.Tests.Playback;

public sealed class SongFileTests
{
    /// <summary>
    /// Clips are expected at this rate once loaded, whatever rate their file has.
    /// </summary>
    private const int Rate = TrackPlaybackSystem.OutputFrequency;

    [Theory]
    [InlineData(44_100, 1)]
    [InlineData(32_000, 2)]
    [InlineData(96_000, 2)]
    [InlineData(48_000, 1)]
    public void A_players_own_file_is_heard_whatever_its_form(int sampleRate, int channels)
    {
        using var music = new MusicHost();
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, ExternalAudioClipAsset.CustomAudioClipFolderName));
        var sound = TestSignals.Make(4, channels, sampleRate, static (t, channel) => TestSignals.Sine(t, 200 + 100 * channel));
        File.WriteAllBytes(Path.Combine(folder.FullName, "My song.ogg"), TestSignals.ToOgg(sound));
        // A mono file has to be heard alike on both sides, so 200 Hz is expected twice; in stereo
        // the right side has 300 Hz.
        AssertHeard(music, "My song", (t, channel) => TestSignals.Sine(t, 200 + (channels > 1 ? 100 * channel : 0)), 0.02f);
    }

    [Theory]
    [InlineData("chirp.mp3", 200, 450, 0.9)]
    [InlineData("twelve.ogg", 300, 0, 0.6)]
    [InlineData("chirp.mp3", 200, 450, 0.9, ".ogg")]
    [InlineData("twelve.ogg", 300, 0, 0.6, ".mp3")]
    public void Files_that_others_made_are_heard_whatever_their_ending(
        string file, double frequency, double rise, double seconds, string? ending = null)
    {
        using var music = new MusicHost();
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, ExternalAudioClipAsset.CustomAudioClipFolderName));
        // The content keeps its format while the ending may be swapped, so an MP3 named .ogg
        // passes only if the decoder is chosen by the content.
        File.WriteAllBytes(Path.Combine(folder.FullName, Path.ChangeExtension(file, ending ?? Path.GetExtension(file))), AudioDecoderTests.Load(file));
        // The phase grows with the square of the time, so the pitch is frequency + 2 * rise * t:
        // the chirp starts at 200 Hz and reaches 200 + 900 * 0.9 = 1010 Hz after 0.9 seconds. A
        // rise of 0 is a steady tone.
        AssertHeard(music, Path.GetFileNameWithoutExtension(file),
            (t, _) => 0.488f * (float)Math.Sin(2 * Math.PI * (frequency * t + rise * t * t)), 0.05f, seconds);
    }

    [Theory]
    [InlineData("Loud.OGG")]
    [InlineData("Loud.Mp3")]
    [InlineData("Side: A.ogg")]
    public void A_file_is_found_however_its_name_is_written(string file)
    {
        using var music = new MusicHost();
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, ExternalAudioClipAsset.CustomAudioClipFolderName));
        File.WriteAllBytes(
            Path.Combine(folder.FullName, file), AudioDecoderTests.Load(file.EndsWith("3", StringComparison.Ordinal) ? "chirp.mp3" : "twelve.ogg"));
        // Only the name without its ending is given, so GetPath has to find the file whatever the
        // case of its ending, and whatever signs the name contains.
        using var clip = ExternalAudioClipAsset.LoadExternalClip(
            ExternalAudioClipAsset.GetPath(new AudioClipAssetReference { assetName = Path.GetFileNameWithoutExtension(file) }))!;
        Assert.True(SpinWait.SpinUntil(() => clip.IsLoaded, 10_000));
    }

    [Fact]
    public void A_name_never_leads_out_of_the_folder()
    {
        using var music = new MusicHost();
        // This file really exists one level above the custom folder. An empty path for "../secret"
        // therefore means that the name was refused, not that nothing was there.
        File.WriteAllBytes(Path.Combine(Paths.Data, "secret.ogg"), TestSignals.ToOgg(TestSignals.Tones(1)));
        Directory.CreateDirectory(Path.Combine(Paths.Data, ExternalAudioClipAsset.CustomAudioClipFolderName));
        foreach (var name in (string[])["../secret", "..", "/etc/passwd", "", "a\0b"])
            Assert.Equal("", ExternalAudioClipAsset.GetPath(new AudioClipAssetReference { assetName = name }));
    }

    [Fact]
    public void A_file_that_cant_be_decoded_says_so()
    {
        using var host = new TestHost();
        var path = Path.Combine(Paths.Data, "noise.ogg");
        File.WriteAllBytes(path, new byte[5000]);
        // The path is good, so a clip is returned at once; that its content is useless shows only
        // later, as HasError.
        var damaged = ExternalAudioClipAsset.LoadExternalClip(path)!;
        Assert.True(SpinWait.SpinUntil(() => damaged.HasError, 10_000));
        Assert.False(damaged.IsLoaded);
        Assert.Contains("noise.ogg", Assert.Single(host.Errors));
        host.ExpectErrors();

        File.WriteAllBytes(path, TestSignals.ToOgg(TestSignals.Tones(1)));
        using var clip = ExternalAudioClipAsset.LoadExternalClip(path)!;
        Assert.True(SpinWait.SpinUntil(() => clip.IsLoaded, 10_000));
        // The length counts samples per channel: one second of stereo gives Rate, not twice that.
        Assert.Equal((Rate, 2, Rate), (clip.Frequency, clip.Channels, clip.LengthSamples));
        // The last path differs from the existing file only in the case of its ending. Unlike
        // GetPath, which searches by name, loading takes a path as it is written and gives null if
        // nothing is there.
        foreach (var none in (string?[])[null, "", "a\0.ogg", Path.Combine(Paths.Data, "missing.ogg"), Path.Combine(Paths.Data, "noise.OGG")])
            Assert.Null(ExternalAudioClipAsset.LoadExternalClip(none));
    }

    [Fact]
    public void A_song_that_claims_an_absurd_rate_is_refused()
    {
        using var music = new MusicHost();
        var file = TestSignals.ToOgg(TestSignals.Tones(1));
        // This is an offset in bytes, not a rate: the four bytes from here on hold the sample rate
        // in the file's header, and two billion is written over them.
        const int rate = 40;
        BitConverter.TryWriteBytes(file.AsSpan(rate), 2_000_000_000);
        File.WriteAllBytes(Path.Combine(Paths.Content, "absurd.ogg"), file);
        var song = new AudioClipAssetReference { m_guid = "absurd" };
        music.Play(song, from: 0.0);
        music.WaitFor(song);
        Assert.Equal(LoadedClipHandle.LoadState.FailedToLoad, music.System.GetLoadedClipHandle(song)!.State);
        Assert.Contains("absurd", Assert.Single(music.Host.Errors));
        music.Host.ExpectErrors();
    }

    [Fact]
    public void The_length_of_a_song_is_known_soon_and_stays_known()
    {
        using var music = new MusicHost();
        var (song, _) = music.AddSong("tones", TestSignals.Tones(2.5));
        Assert.Equal(0.0, music.System.GetLength(song));
        // The first question is answered with 0.0, and the length arrives while frames go by. A
        // timeout isn't checked here, but it would fail the comparison with 2.5 below.
        SpinWait.SpinUntil(() =>
        {
            music.Step();
            return music.System.GetLength(song) != 0.0;
        }, 60_000);
        music.Step(5);
        // The clip has been let go again by now, so the length below has to be remembered apart
        // from the loaded samples.
        Assert.Equal(LoadedClipHandle.LoadState.Unloaded, music.System.GetLoadedClipHandle(song)!.State);
        Assert.Equal(2.5, music.System.GetLength(song), 3);
        Assert.Equal(0.0, music.System.GetLength(null));
    }

    /// <summary>
    /// Plays the named file from its start and compares what is heard with sampleAt, which takes
    /// the time in seconds and the channel. Steps are sixtieths of a second, so seconds * 60 of
    /// them cover the wanted stretch.
    /// </summary>
    private static void AssertHeard(
        MusicHost music, string name, Func<double, int, float> sampleAt, float tolerance, double seconds = 2.0)
    {
        var song = new AudioClipAssetReference { assetName = name };
        music.Play(song, from: 0.0);
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step((int)(seconds * 60));
        // Left and right alternate: i / 2 is the sample's place in time and i % 2 its channel. The
        // first of them counts as time 0 of the song, so listening has to start before the steps
        // that play it. Skipping 4000 values leaves out 2000 samples, about 42 ms.
        var heard = music.Host.Sound.Heard;
        // Encoding blurs the very start.
        for (var i = 4000; i < heard.Count; i++) Assert.Equal(sampleAt(i / 2 / (double)Rate, i % 2), heard[i], tolerance);
    }
}
