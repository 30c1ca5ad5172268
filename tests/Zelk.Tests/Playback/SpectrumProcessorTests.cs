/*
 * Plays a different tone on each side and checks that SpectrumProcessor shows each in its own bin
 * and channel, at much the same height for loud and quiet music. Bins are 48,000 / 256 = 187.5 Hz
 * wide, so 3000 Hz falls into bin 16. Analysis depends on a request made for the frame, which the
 * local Step makes before each call.
 */
using Zelk.Tests.Audio;

namespace Zelk.Tests.Playback;

public sealed class SpectrumProcessorTests
{
    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.05f)]
    public void Quiet_music_shows_as_much_as_loud_music(float volume)
    {
        using var music = new MusicHost();
        // Bins 16 and 100, left and right.
        var (song, _) = music.AddSong("tones", TestSignals.Make(6, 2, 48_000,
            (t, channel) => volume * 2 * TestSignals.Sine(t, channel == 0 ? 3000 : 18_750)));
        var handle = music.Play(song, from: 0.0);
        music.WaitFor(song);
        var spectrum = SpectrumProcessor.Instance;
        Step(180);
        // Both volumes must end in the same range, though one is ten times the other.
        Assert.InRange(spectrum.Levels[16].X, 0.4f, 0.7f);
        Assert.InRange(spectrum.Levels[100].Y, 0.4f, 0.7f);
        Assert.True(spectrum.Levels[40].Length() < 0.05f);
        Assert.True(spectrum.Levels[16].Y < 0.05f);

        // Nobody asks any more: what was seen last stays.
        var last = spectrum.GetSmoothedBands(0)[16];
        handle.PausePlayingMusic();
        for (var i = 0; i < 60; i++)
        {
            music.Step();
            if (i > 5) spectrum.Analyse(null, 1 / 60f);
        }
        Assert.Equal(last, spectrum.GetSmoothedBands(0)[16]);
        // Only the reading above lies between this call and those that changed nothing. It acts as
        // a request, so the missing handle is now analysed as silence.
        spectrum.Analyse(null, 1 / 60f);
        Assert.Equal(0f, spectrum.GetSmoothedBands(0)[16]);

        void Step(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                music.Step();
                spectrum.RequestForThisFrame();
                spectrum.Analyse(handle, 1 / 60f);
            }
        }
    }
}
