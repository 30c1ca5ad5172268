/*
 * Lets a class decide from the build flags whether its condition holds.
 */
namespace ZuMenuPlay;

public interface ICustomConditionCheck
{
    bool MeetsCondition(BuildCondition.BuildFlags flags);
}
