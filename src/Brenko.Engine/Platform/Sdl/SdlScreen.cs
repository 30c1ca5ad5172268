using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>The screen under the window, and how the window lies on it.</summary>
internal sealed unsafe class SdlScreen(SDL_Window* window)
{
    private const float UsualDpi = 96f;

    private readonly SDL_Window* _window = window;

    /// <summary>Ascending; of resolutions with the same pixels the fastest is last.</summary>
    public IReadOnlyList<Resolution> Resolutions
    {
        get
        {
            using var modes = SDL_GetFullscreenDisplayModes(Id);
            if (modes is null) return [];
            var all = new SortedSet<Resolution>(Comparer<Resolution>.Create(Compare));
            for (var i = 0; i < modes.Count; i++) all.Add(Describe(modes[i]));
            return [.. all];
        }
    }

    public Resolution Current
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(Id);
            return mode == null ? default : Describe(*mode);
        }
    }

    /// <summary>As it is, whoever made it so.</summary>
    public WindowMode Mode
    {
        get
        {
            var flags = SDL_GetWindowFlags(_window);
            if (flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
                return SDL_GetWindowFullscreenMode(_window) == null ? WindowMode.FullScreenWindow : WindowMode.ExclusiveFullScreen;
            return flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) ? WindowMode.MaximisedWindow : WindowMode.Windowed;
        }
    }

    public float Dpi => SDL_GetWindowDisplayScale(_window) * UsualDpi;

    private SDL_DisplayID Id => SDL_GetDisplayForWindow(_window);

    public void SetMode(Resolution resolution, WindowMode mode)
    {
        var isFullScreen = mode is WindowMode.ExclusiveFullScreen or WindowMode.FullScreenWindow;
        if (mode == WindowMode.ExclusiveFullScreen) ChooseDisplayMode(resolution);
        else SDL_SetWindowFullscreenMode(_window, null);
        SDL_SetWindowFullscreen(_window, isFullScreen);
        if (isFullScreen) return;
        if (mode == WindowMode.MaximisedWindow)
        {
            SDL_MaximizeWindow(_window);
            return;
        }
        SDL_RestoreWindow(_window);
        var density = SDL_GetWindowPixelDensity(_window);
        SetSize(resolution.Width / density, resolution.Height / density);
    }

    /// <summary>
    /// A window that is larger than its screen gets smaller, and keeps its shape. It lies on the screen with its whole frame:
    /// who can't reach the title can't move it.
    /// </summary>
    public void SetSize(float width, float height)
    {
        var free = FindRoom();
        var fit = free.w > 0 && free.h > 0 ? MathF.Min(MathF.Min(free.w / width, free.h / height), 1f) : 1f;
        var size = new Int2((int)(width * fit), (int)(height * fit));
        SDL_SetWindowSize(_window, size.x, size.y);
        if (free.w <= 0 || free.h <= 0) return;
        int x, y;
        SDL_GetWindowPosition(_window, &x, &y);
        var (left, top) = (Numbers.Clamp(x, free.x, free.x + free.w - size.x), Numbers.Clamp(y, free.y, free.y + free.h - size.y));
        if (left != x || top != y) SDL_SetWindowPosition(_window, left, top);
    }

    /// <summary>What bars of the system and the window's own frame leave of the screen.</summary>
    private SDL_Rect FindRoom()
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(Id, &free)) return default;
        int top, left, bottom, right;
        // Not every system has told it by the time of the first picture.
        if (!SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right)) return free;
        return new SDL_Rect { x = free.x + left, y = free.y + top, w = free.w - left - right, h = free.h - top - bottom };
    }

    private void ChooseDisplayMode(Resolution wanted)
    {
        using var modes = SDL_GetFullscreenDisplayModes(Id);
        var (chosen, least) = (default(SDL_DisplayMode), double.MaxValue);
        for (var i = 0; i < (modes?.Count ?? 0); i++)
        {
            var mode = modes![i];
            var offered = Describe(mode);
            if (offered.Width != wanted.Width || offered.Height != wanted.Height) continue;
            // Modes come with the fastest first: an unknown rate takes that.
            var away = wanted.RefreshRate.Hertz > 0.0 ? Math.Abs(offered.RefreshRate.Hertz - wanted.RefreshRate.Hertz) : 0.0;
            if (away < least) (chosen, least) = (mode, away);
        }
        SDL_SetWindowFullscreenMode(_window, least < double.MaxValue ? &chosen : null);
    }

    private static Resolution Describe(in SDL_DisplayMode mode) => new(
        (int)MathF.Round(mode.w * mode.pixel_density),
        (int)MathF.Round(mode.h * mode.pixel_density),
        new RefreshRate((uint)mode.refresh_rate_numerator, (uint)mode.refresh_rate_denominator));

    private static int Compare(Resolution a, Resolution b)
    {
        var byWidth = a.Width.CompareTo(b.Width);
        if (byWidth != 0) return byWidth;
        var byHeight = a.Height.CompareTo(b.Height);
        return byHeight != 0 ? byHeight : a.RefreshRate.Hertz.CompareTo(b.RefreshRate.Hertz);
    }
}
