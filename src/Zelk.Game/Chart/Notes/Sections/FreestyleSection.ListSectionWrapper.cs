namespace Zelk.Chart;

public partial struct FreestyleSection
{
    /// <summary>
    /// The points of one hold: a window into the list that all holds of a chart share. Only the window at the end of the
    /// list can grow.
    /// </summary>
    public struct ListSectionWrapper(List<Segment> segments)
    {
        public IntRange segmentRange = new(segments.Count);
        public List<Segment>? segments = segments;

        public readonly int Count => segmentRange.Length;

        public readonly Segment this[int index] =>
            index >= 0 && index < Count ? segments.GetElementOrDefault(segmentRange.min + index) : default;

        public readonly Segment GetElementOrDefault(int index) => this[index];

        public readonly Segment GetFirstElementOrDefault() => this[0];

        public readonly Segment GetLastElementOrDefault() => this[Count - 1];

        public readonly Segment GetClampedElementOrDefault(int index) => this[IntRangeHelpers.ClampIndex(index, Count)];

        public readonly IntRange GetIndexRange() => new(0, Count);

        public readonly void SetLastElementOrDefault(Segment segment) =>
            segments.SetElement(segmentRange.max - 1, segment);

        public void Add(Segment segment)
        {
            if (segments == null || segments.Count != segmentRange.max) return;
            segments.Add(segment);
            segmentRange.max++;
        }
    }
}
