namespace Zelk.UI;

public partial class ZelkMenu
{
    private const float OpeningFriction = 0.8f;
    private const float ClosingSpeed = 0.3f;
    private const float NearlyThere = 0.25f;
    private const float Gone = 0.001f;

    /// <summary>Off, it stays where it is on its way, and nobody can press anything until it has gone on.</summary>
    protected virtual bool MayMove => true;

    /// <summary>Once a frame: moves every menu toward where it should be. Until it is nearly there nobody can press anything.</summary>
    public static void UpdateInAmount()
    {
        var friction = MathUtils.GetChangeAmountFromFriction(OpeningFriction, Clock.UnscaledDelta);
        for (var i = 0; i < s_allActiveZelkMenus.Count; i++)
        {
            var menu = s_allActiveZelkMenus[i];
            var desired = menu.DesiredInAmount;
            var amount = menu.InAmount;
            if (amount > desired) amount = MathUtils.MoveTowards(amount, desired, ClosingSpeed * Clock.UnscaledDelta);
            menu.InAmount = menu.MayMove ? MathUtils.LerpUntilClose(amount, desired, friction) : amount;
            if (MathF.Abs(menu.InAmount - desired) <= NearlyThere) continue;
            InputMapping.DisableInputTemporarily(2);
            ZuNavigable.DisableShortcutsTemporarily();
        }
    }

    /// <summary>Shows the menu as far as it has come in.</summary>
    protected virtual void UpdateAnimateInOut()
    {
        SceneObject.SetActiveIfNeeded(ShouldBeOpen || InAmount > Gone);
        var offset = MenuTransitionAnchorOffset * (1f - InAmount);
        if (RectT.AnchorMin != offset) RectT.AnchorMin = offset;
        if (RectT.AnchorMax != Vector2.One + offset) RectT.AnchorMax = Vector2.One + offset;
    }
}
