using SDL;

namespace Zelk.Tests;

/// <summary>What the system has for sound, from the next opening of a device on.</summary>
internal sealed class SoundDriver : IDisposable
{
    /// <param name="name">"none" for a system without any, "dummy" for one whose device only keeps time.</param>
    public SoundDriver(string name) => Change(name);

    public void Change(string name) => SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, name, SDL_HintPriority.SDL_HINT_OVERRIDE);

    public void Dispose() => SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
}
