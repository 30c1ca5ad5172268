namespace Brenko.Engine;

/// <summary>Where in a camera's picture a pass runs. Passes of one event run in the order in which they were added.</summary>
public static class PassEvent
{
    public const int BeforeRendering = 0;
    public const int BeforePrePasses = 150;
    public const int BeforeOpaques = 250;
    public const int AfterOpaques = 300;
    public const int BeforeSkybox = 350;
    public const int AfterSkybox = 400;
    public const int BeforeTransparents = 450;
    public const int AfterTransparents = 500;
    public const int BeforePostProcessing = 550;
    public const int AfterPostProcessing = 600;
    public const int AfterRendering = 1000;
}
