namespace Zelk.XR;

/// <summary>Points at something.</summary>
public interface IXRRayProvider
{
    /// <summary>Where the ray ends, in the world.</summary>
    Vector3 RayEndPoint { get; }
}
