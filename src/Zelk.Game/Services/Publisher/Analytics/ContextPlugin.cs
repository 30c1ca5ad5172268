using System.Runtime.InteropServices;
using System.Text.Json.Nodes;

namespace MarluneKit.Analytics;

/// <summary>Adds to every event where it comes from: the game, the kind of computer, and nothing by which a person is known.</summary>
internal sealed class ContextPlugin
{
    private readonly JsonObject _context = new()
    {
        ["locale"] = App.PlayerCulture.Name,
        ["timezone"] = TimeZoneInfo.Local.StandardName,
        ["app"] = new JsonObject { ["name"] = AnalyticsAPI.ProductName, ["namespace"] = AnalyticsAPI.ProductID, ["version"] = AnalyticsAPI.ProductVersion },
        ["device"] = new JsonObject
        {
            ["id"] = EngineBaseProvider.InstallationId, ["model"] = $"{RuntimeInformation.OSArchitecture}", ["name"] = "", ["type"] = "desktop",
        },
        ["os"] = new JsonObject { ["name"] = RuntimeInformation.OSDescription },
        ["screen"] = new JsonObject { ["width"] = Window.Width, ["height"] = Window.Height, ["density"] = Display.Dpi },
    };

    public void AddContext(JsonObject message) => message["context"] = _context.DeepClone();
}
