using SDL;

namespace Zelk.Tests;

/// <summary>What the system has for sound, from the next opening of a device on.</summary>
internal sealed unsafe class SoundDriver : IDisposable
{
    /// <param name="name">"none" for a system without any, "dummy" for one whose device only keeps time.</param>
    public SoundDriver(string name) => Change(name);

    // As an environment it outlasts the search for another device, which forgets all hints.
    public void Change(string name) => SDL3.SDL_SetEnvironmentVariable(SDL3.SDL_GetEnvironment(), SDL3.SDL_HINT_AUDIO_DRIVER, name, true);

    public void Dispose() => SDL3.SDL_UnsetEnvironmentVariable(SDL3.SDL_GetEnvironment(), SDL3.SDL_HINT_AUDIO_DRIVER);
}
