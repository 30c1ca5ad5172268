/*
 * Pairs a key's sensitivity with whether it can be set.
 */
namespace Zelk.Input;

public interface IKeyWithSensitivity
{
    bool CanSetSensitivity { get; }

    float Sensitivity { get; set; }
}
