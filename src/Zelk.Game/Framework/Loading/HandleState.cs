/*
 * Stages of a handle; LoadingHandle notes used assets only during Loading.
 */
namespace Zelk.Framework;

public enum HandleState
{
    Unloaded = 0,
    Loading = 1,
    Loaded = 2,
    Destroyed = 3,
}
