/*
 * Paints the window as vertical strips, each a clear confined by the scissor, with a colour from a
 * sine wave that drifts rightwards in unscaled time.
 */
using Silk.NET.OpenGL;

namespace Brenko.Engine;

/// <summary>What the window shows until a camera draws: a dark light that breathes.</summary>
internal static class IdlePicture
{
    private const int Bands = 48;

    public static void Draw()
    {
        GpuDevice.Current.BindFrame(0, new RectInt(0, 0, Window.Width, Window.Height));
        var gl = Window.Gl;
        gl.Enable(EnableCap.ScissorTest);
        for (var i = 0; i < Bands; i++)
        {
            // Neighbours share an edge despite rounding: at width 100, strips span 0 to 2, then 2
            // to 4.
            int left = Window.Width * i / Bands, right = Window.Width * (i + 1) / Bands;
            var wave = 0.5f + 0.5f * MathF.Sin(i * 0.16f - Clock.UnscaledTime * 0.8f);
            gl.Scissor(left, 0, (uint)(right - left), (uint)Window.Height);
            gl.ClearColor(0.02f + 0.05f * wave, 0.02f, 0.07f + 0.10f * wave, 1f);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }
        gl.Disable(EnableCap.ScissorTest);
    }
}
