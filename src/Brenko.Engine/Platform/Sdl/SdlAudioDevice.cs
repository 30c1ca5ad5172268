using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>The one stream to the system's default output device. It pulls its sound out of the graph.</summary>
internal sealed unsafe class SdlAudioDevice : IDisposable
{
    private static SdlAudioDevice? _open;

    private readonly AudioGraph _graph;
    private readonly float[] _block = GC.AllocateArray<float>(AudioOutput.BlockFrames * AudioOutput.Channels, pinned: true);
    private readonly SDL_AudioStream* _stream;
    private readonly bool _isSilent;
    private SilentPace _silentPace;
    private long _paidUntil;
    private int _lateWakeUps;

    public SdlAudioDevice(AudioGraph graph)
    {
        _graph = graph;
        _open = this;
        _stream = OpenStream();
        if (_stream == null)
        {
            IsSubstitute = true;
            Failure = SDL_GetError() ?? "";
            // Even where the player's system asks for a certain driver. The next device is looked for among all again.
            SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "dummy"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
            _stream = OpenStream();
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        }
        SdlSystem.Check(_stream != null, "sound, not even a silent one");
        _isSilent = SDL_GetCurrentAudioDriver() == "dummy";
        SDL_AddEventWatch(&OnEvent, 0);
        SDL_ResumeAudioStreamDevice(_stream);
    }

    /// <summary>No device was found, and one that only keeps time has taken its place.</summary>
    public bool IsSubstitute { get; }

    public string Failure { get; } = "";

    /// <summary>
    /// Its device is gone, and no other has taken over: the stream goes on into nothing. That happens with the last device, and with the
    /// system's whole sound, which may leave others in the list for ever.
    /// </summary>
    public bool HasLostDevice
    {
        get
        {
            var name = Unsafe_SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(_stream));
            int count;
            var devices = SDL_GetAudioPlaybackDevices(&count);
            var isThere = false;
            for (var i = 0; i < count; i++) isThere |= AreEqual(Unsafe_SDL_GetAudioDeviceName(devices[i]), name);
            SDL_free(devices);
            return !isThere;

            static bool AreEqual(byte* one, byte* other) => one != null && other != null && SDL_strcmp(one, other) == 0;
        }
    }

    public int LateWakeUps => Volatile.Read(ref _lateWakeUps);

    /// <summary>
    /// Gives the device sound for a while in advance and lets it live on that during something that stops all threads of the
    /// program: even a call that asks for nothing would wait for the end of it.
    /// </summary>
    public void RunAhead(int frames, Action pause)
    {
        if (!_isSilent)
        {
            SDL_LockAudioStream(_stream);
            Fill(_stream, Math.Max(0, frames * AudioOutput.Channels * sizeof(float) - SDL_GetAudioStreamQueued(_stream)));
            SDL_SetAudioStreamGetCallback(_stream, null, 0);
            SDL_UnlockAudioStream(_stream);
        }
        pause();
        if (!_isSilent) SDL_SetAudioStreamGetCallback(_stream, &Fill, 0);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&OnEvent, 0);
        SDL_DestroyAudioStream(_stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _open = null;
    }

    private static SDL_AudioStream* OpenStream()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, AudioOutput.BlockFrames.ToString());
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var format = new SDL_AudioSpec
        {
            format = BitConverter.IsLittleEndian ? SDL_AudioFormat.SDL_AUDIO_F32LE : SDL_AudioFormat.SDL_AUDIO_F32BE,
            channels = AudioOutput.Channels,
            freq = AudioOutput.SampleRate,
        };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return stream;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint _, SDL_AudioStream* stream, int needed, int total) => _open?.Fill(stream, needed);

    private void Fill(SDL_AudioStream* stream, int bytes)
    {
        CountIfLate(bytes / (sizeof(float) * AudioOutput.Channels));
        if (_isSilent)
        {
            KeepTime();
            return;
        }
        while (bytes > 0)
        {
            var samples = AudioGraph.GetNextBlock(bytes / (sizeof(float) * AudioOutput.Channels)) * AudioOutput.Channels;
            if (samples == 0) return;
            _graph.Render(_block.AsSpan(0, samples));
            var given = samples * sizeof(float);
            SDL_PutAudioStreamData(stream, (nint)Unsafe.AsPointer(ref _block[0]), given);
            bytes -= given;
        }
    }

    /// <summary>The driver without a loudspeaker sleeps from block to block, each time a little too long.</summary>
    private void KeepTime()
    {
        var now = Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        for (var left = _silentPace.Advance(now) * AudioOutput.Channels; left > 0; left -= _block.Length)
            _graph.Render(_block.AsSpan(0, Math.Min(left, _block.Length)));
    }

    /// <summary>The sound given so far lasts until a certain moment: who comes more than a block after it is late.</summary>
    private void CountIfLate(int frames)
    {
        var now = Stopwatch.GetTimestamp();
        var length = frames * Stopwatch.Frequency / AudioOutput.SampleRate;
        if (_paidUntil != 0 && now > _paidUntil + length) _lateWakeUps++;
        // Some devices ask for much at once and then for nothing. Beyond a quarter second none has more in store.
        _paidUntil = Math.Min(Math.Max(_paidUntil, now) + length, now + Stopwatch.Frequency / 4);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint _, SDL_Event* e)
    {
        if (e->Type is SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED or SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED &&
            !e->adevice.recording)
            MainThread.Run(AudioOutput.ReportDevicesChanged);
        return true;
    }
}
