/*
 * Gives an object's instance id, or 0 where Alive() yields null.
 */
namespace Brenko.Utility;

public static class ObjectUtils
{
    public static int GetInstanceIdOrZero(this EngineObject? engineObject) => engineObject.Alive()?.InstanceId ?? 0;
}
