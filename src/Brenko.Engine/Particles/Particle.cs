namespace Brenko.Engine;

/// <summary>One particle, in the space in which its system moves it.</summary>
public struct Particle
{
    public Vector3 position;
    public Vector3 velocity;

    /// <summary>In degrees. Only z counts where particles face the viewer.</summary>
    public Vector3 rotation;
    public float size;

    /// <summary>As light.</summary>
    public Color color;
    public float age;
    public float lifetime;
}
