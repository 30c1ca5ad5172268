namespace Zelk.Rendering;

public sealed partial class MainCamera
{
    public CameraShakeStyle[] shakeStyles = [];

    public CameraShakeStyle? GetCameraStyle(string name) => Array.Find(shakeStyles, style => style.name == name);

    /// <summary>How the picture answers to a blow: it moves along curves, and lights up.</summary>
    public sealed class CameraShakeStyle
    {
        public string name = "";
        public Shake[] shakes = [new()];
        public ScreenFlash[] screenFlashes = [];

        /// <summary>In seconds, until all of it is over.</summary>
        public float TotalLength
        {
            get
            {
                var length = 0f;
                foreach (var shake in shakes) length = MathF.Max(length, shake.curve.GetEndTime());
                foreach (var flash in screenFlashes) length = MathF.Max(length, flash.length);
                return length;
            }
        }

        public struct Shake
        {
            public Vector3 direction;
            public Curve? curve;
        }

        public struct ScreenFlash
        {
            public Gradient? gradient;
            public float length;
        }
    }
}
