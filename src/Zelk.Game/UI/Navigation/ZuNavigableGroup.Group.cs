/*
 * Keeps the enabled navigables of one group and chooses where the selection begins in it.
 * Navigables register when enabled and leave when disabled, so the list holds what is there now.
 * When one is selected it reports here, and the group notes it with the frame and passes it on to
 * the menu. For a step the group asks the navigable to search, and that search reads the list, the
 * ignore flags and the preferences kept here.
 */
namespace Zelk.UI;

public partial class ZuNavigableGroup
{
    /// <summary>The navigables of a menu that belong together.</summary>
    public class Group(ZelkMenu menu, int order)
    {
        /// <summary>
        /// For each direction the orders of other groups, the most wanted first.
        /// </summary>
        private readonly Dictionary<MoveDirection, List<int>> _preferredGroups = [];
        private readonly IndexedSet<ZuNavigable> _registeredNavigables = [];

        public int Order { get; } = order;

        public ZelkMenu Menu { get; } = menu;

        /// <summary>Its place among the groups of the menu.</summary>
        public int Index { get; set; }

        public bool IgnoreXForVerticalMoves { get; set; }

        public bool IgnoreYForHorizontalMoves { get; set; }

        public ZuNavigable? LastSelectedChild { get; set; }

        public int LastGotSelectionOnFrame { get; private set; }

        public IReadOnlyList<ZuNavigable> Navigables => _registeredNavigables;

        public void RegisterNavigable(ZuNavigable navigable) => _registeredNavigables.AddUnique(navigable);

        public void UnregisterNavigable(ZuNavigable navigable) => _registeredNavigables.Remove(navigable);

        public void Prefer(MoveDirection direction, int order)
        {
            if (!_preferredGroups.TryGetValue(direction, out var orders)) _preferredGroups[direction] = orders = [];
            // A repeated order keeps its first place, because the search reads the place as the
            // rank.
            if (!orders.Contains(order)) orders.Add(order);
        }

        /// <summary>
        /// Null if nothing was preferred in this direction; otherwise the list itself, not a copy.
        /// </summary>
        public List<int>? GetPreferredGroups(MoveDirection direction) => _preferredGroups.GetValueOrDefault(direction);

        public void NavigableSelected(ZuNavigable navigable)
        {
            (LastSelectedChild, LastGotSelectionOnFrame) = (navigable, Clock.Frame);
            Menu.OnNavigableSelected(this, navigable);
        }

        /// <summary>
        /// A derived group can lead steps its own way; here no start means no target.
        /// </summary>
        public virtual ZuNavigable? GetSelectableInDirection(ZuNavigable? fromObject, MoveDirection direction) =>
            fromObject.Alive()?.FindNavigable(direction);

        /// <summary>Where the player was last; else what stands out, or led away from here, or is highest.</summary>
        public ZuNavigable? GetDefaultNavigable()
        {
            // The last one may have been hidden or disabled since, so it is checked again before
            // it is used.
            if (LastSelectedChild is { canBeDefaultNavigable: true } last && last.IsNavigable()) return last;
            ZuNavigable? best = null;
            var bestRank = (false, 0, 0f);
            for (var i = 0; i < _registeredNavigables.Count; i++)
            {
                var navigable = _registeredNavigables[i];
                if (!navigable.canBeDefaultNavigable || !navigable.IsNavigable()) continue;
                // Compared from left to right: a button marked 2 at height 10 beats an unmarked
                // one at height 300, but not one that is forced to expand.
                var rank = (navigable.forceExpanded, navigable.WasUsedToChangeGameState, GetPositionInMenu(navigable));
                // The null check lets the first one in even below height 0, where its rank would
                // lose to the starting value. Between equals the earlier one stays.
                if (best != null && rank.CompareTo(bestRank) <= 0) continue;
                (best, bestRank) = (navigable, rank);
            }
            return best;
        }

        /// <summary>Its height.</summary>
        public float GetPositionInMenu(ZuNavigable navigable)
        {
            var rect = navigable.RectTransform;
            // Goes through world space from the centre of the control, so heights compare whatever
            // the parents are; larger is higher.
            return Menu.RectT.PointToLocal(rect.PointToWorld(new Vector3(rect.Rect.Center, 0f))).Y;
        }
    }
}
