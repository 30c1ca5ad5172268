using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Rendering;

public class MainCameraLookTests
{
    [Fact]
    public void Edges_turn_red_while_health_is_low_and_the_glow_is_what_the_player_wants()
    {
        using var play = new ScriptedPlay("5000:t");
        _ = new SceneObject("Main Camera", typeof(Camera), typeof(MainCamera));
        play.Until(200);
        Assert.Equal((0f, 0.6f), (RenderSettings.HurtWeight, RenderSettings.BloomOffWeight));

        play.Play.Health = PlayState.LowHealth - 20;
        play.Until(280);
        Assert.InRange(RenderSettings.HurtWeight, 0.3f, 0.9f);
        play.Until(400);
        Assert.Equal(1f, RenderSettings.HurtWeight);
        play.Play.Health = PlayState.LowHealth + 1;
        play.Until(420);
        Assert.Equal(0f, RenderSettings.HurtWeight);
    }
}
