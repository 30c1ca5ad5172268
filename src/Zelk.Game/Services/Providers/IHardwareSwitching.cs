namespace Zelk.Services;

/// <summary>A platform whose devices change their screen and sound while the game runs.</summary>
public interface IHardwareSwitching : IService
{
    void RegisterHardwareSwitchCallback(HardwareSwitchCallback callback);
}
