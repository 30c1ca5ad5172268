/*
 * Types a permanent reference to a BackgroundList and adds nothing else.
 */
namespace Zelk.Backgrounds;

public class BackgroundListPermanentReference : PermanentReference<BackgroundList>;
