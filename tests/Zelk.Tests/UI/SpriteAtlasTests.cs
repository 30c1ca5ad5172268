/*
 * Runs the way of an atlas from request to delivery, with a content folder made for the test.
 * Requests made before the settings are known wait until the loading system and the atlas system,
 * updated in turn each frame, have the atlas; later ones are answered inside the call.
 */
using Zelk.Framework;
using Zelk.UI;

namespace Zelk.Tests.UI;

public class SpriteAtlasTests
{
    private const string Guid = "000000000000000000000000000000a1";

    [Fact]
    public void Whoever_asks_gets_an_atlas_when_it_is_there()
    {
        using var host = new TestHost();
        // Paths.Content is static, so the finally block puts it back even when an assertion fails.
        var delivered = Paths.Content;
        try
        {
            Paths.Content = Path.Combine(host.DataFolder, "content");
            Directory.CreateDirectory(Path.Combine(Paths.Content, "atlases"));
            File.WriteAllText(Path.Combine(Paths.Content, "atlases", "Badges.json"), $$"""{ "type": "SpriteAtlas", "guid": "{{Guid}}", "data": { } }""");
            var loading = new AssetLoadingSystem();
            var atlases = new SpriteAtlasLoadingSystem();
            var answers = new List<string>();
            SpriteAtlas.Request("Badges", a => answers.Add("first " + a.Name));
            SpriteAtlas.Request("Badges", a => answers.Add("second " + a.Name));
            SpriteAtlas.Request("Nowhere", _ => answers.Add("never"));

            // Links the guid to the file written above; the requests name the atlas only by its
            // file name.
            atlases.InitSettings(new SpriteAtlasLoadingSettings { transientAtlasReferences = [new() { m_guid = Guid }] });
            host.StepUntil(() =>
            {
                loading.UpdateInitialised();
                atlases.UpdateInitialised();
                return answers.Count > 0;
            });
            // Waiting callbacks are answered last in, first out, and the request for an unknown
            // name gets no answer.
            Assert.Equal(["second Badges", "first Badges"], answers);
            SpriteAtlas.Request("Badges", a => answers.Add("third " + a.Name));
            Assert.Equal("third Badges", answers[^1]);
            atlases.Shutdown();
        }
        finally
        {
            Paths.Content = delivered;
        }
    }
}
