/*
 * Combinable bits that a scene object carries and its copies take over.
 */
namespace Brenko.Engine;

[Flags]
public enum HideFlags
{
    None = 0,
    HideInHierarchy = 1,
    DontSave = 4,
    DontUnload = 32,
}
