namespace Zelk.Backgrounds;

/// <summary>What a note has been to the particles so far, and for how many seconds it has been held.</summary>
public readonly record struct ParticleState(ParticleStateType ParticleStateType, float ParticleTime = 0f);
