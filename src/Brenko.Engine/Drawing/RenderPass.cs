namespace Brenko.Engine;

/// <summary>One step of a camera's picture.</summary>
public abstract class RenderPass
{
    /// <summary>One of <see cref="PassEvent"/>, or a number between.</summary>
    public int Event { get; set; } = PassEvent.AfterOpaques;

    public abstract void Execute(RenderContext context);
}
