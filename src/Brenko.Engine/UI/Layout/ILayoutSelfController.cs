namespace Brenko.Engine;

/// <summary>A controller of its own rectangle, which has its turn before the groups.</summary>
public interface ILayoutSelfController : ILayoutController;
