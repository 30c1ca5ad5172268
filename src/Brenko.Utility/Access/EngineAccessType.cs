using System.Reflection;

namespace Brenko.Utility;

/// <summary>For types of the engine, by their names.</summary>
public abstract class EngineAccessType : InternalAccess.AccessType
{
    public override Assembly LookInAssembly => typeof(App).Assembly;
}
