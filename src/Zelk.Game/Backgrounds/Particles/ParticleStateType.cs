namespace Zelk.Backgrounds;

public enum ParticleStateType
{
    Unprocessed = 0,

    /// <summary>Hit, and still going on.</summary>
    StartSuccess = 1,
    EndSuccess = 2,
    Failed = 3,
    Invalid = 4,
}
