namespace Zelk.Input;

public abstract partial class BaseGameController
{
    /// <summary>
    /// The keys of one command, sorted out when they are bound so that no query has to: for each action set those bound
    /// for it alone, and behind these for each set all that act in it.
    /// </summary>
    public sealed class MappingList
    {
        public readonly List<IKey>?[] keys = new List<IKey>?[InputMapping.ActionSetCount * 2];

        public void Add(IKey key, ActionSets actionSet)
        {
            var set = IntRangeHelpers.ClampIndex((int)actionSet, InputMapping.ActionSetCount);
            AddTo(set, key);
            AddTo(set + InputMapping.ActionSetCount, key);
            // Whoever asks for no set in particular gets every key.
            AddTo(InputMapping.ActionSetCount, key);
            if (set != (int)ActionSets.None) return;
            for (var other = 1; other < InputMapping.ActionSetCount; other++) AddTo(other + InputMapping.ActionSetCount, key);
        }

        public bool Remove(ISerializableControl control)
        {
            var removed = 0;
            foreach (var list in keys) removed += list?.RemoveAll(control.IsTheSameAsKey) ?? 0;
            return removed > 0;
        }

        private void AddTo(int index, IKey key)
        {
            var list = keys[index] ??= [];
            if (!list.Contains(key)) list.Add(key);
        }
    }
}
