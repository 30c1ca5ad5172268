namespace Zelk.Services;

/// <summary>
/// Something the player service manager can find by what it implements. Of several, the highest priority answers.
/// </summary>
public interface IService
{
    /// <summary>Does not change while the service is registered.</summary>
    int Priority { get; }

    /// <summary>Filled with the class's name when it is first asked for, unless the service has given one.</summary>
    string? _serviceName { get; set; }
}
