/*
 * Lets a controller open an editor that lies outside the game.
 */
namespace Zelk.Input;

public interface IGameControllerWithExternalEditor
{
    void LaunchExternalEditor();
}
