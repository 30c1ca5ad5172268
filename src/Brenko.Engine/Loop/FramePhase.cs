namespace Brenko.Engine;

/// <summary>The steps of a frame, in the order in which they run.</summary>
public enum FramePhase
{
    /// <summary>Time has moved on and the devices are frozen: the music engine feeds its clock.</summary>
    Time,

    /// <summary>Asynchronous work goes on here, and objects are made from what jobs have loaded.</summary>
    Continue,

    /// <summary>Before every component's update.</summary>
    Earliest,
    Update,

    /// <summary>After every component's update.</summary>
    Latest,

    /// <summary>Routines, animators, clips and timelines write their values.</summary>
    Animate,
    LateUpdate,

    /// <summary>After every component's late update.</summary>
    LatestLate,

    /// <summary>Objects that were destroyed in this frame die.</summary>
    Destroy,

    /// <summary>The last moment at which a canvas can still be changed for this frame.</summary>
    BeforeCanvases,

    /// <summary>Layout, then the meshes of what changed.</summary>
    Canvases,
    Draw,
}
