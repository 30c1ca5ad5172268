namespace Zelk.UI;

/// <summary>
/// Places squares in a texture that grows with them, and stays about as wide as high. Give it the largest first. Each place
/// is cut from a free one: above what it holds and to the right of it lie two smaller free ones.
/// </summary>
public sealed class Packing
{
    private readonly List<Node> _nodes = [];
    private int _currentRoot = -1;

    public enum Direction
    {
        Up = 0,
        Right = 1,
    }

    /// <summary>-1 for no parent or child.</summary>
    public record struct Node(int Index, int Parent, int UpNode, int RightNode, bool Used, RectInt Rect, int UsedArea)
    {
        public static readonly Node Default = new(-1, 0, 0, 0, false, default, 0);

        public readonly int Area => Rect.width * Rect.height;

        public readonly int FreeArea => Area - UsedArea;
    }

    public Node Root => Get(_currentRoot);

    public void Clear()
    {
        _nodes.Clear();
        _currentRoot = -1;
    }

    /// <returns>The place that the square got; an empty one if there is none.</returns>
    public RectInt Add(int size)
    {
        if (_nodes.Count == 0) return AddRootNode(new Int2(size, size)).Rect;
        if (!FindNode(Root, size, out var node)) return GrowNode(size).Rect;
        SplitNode(node, size);
        return node.Rect;
    }

    private Node Get(int index) => (uint)index < (uint)_nodes.Count ? _nodes[index] : Node.Default;

    private Node AddNode(RectInt rect, int parent)
    {
        var node = new Node(_nodes.Count, parent, -1, -1, false, rect, 0);
        _nodes.Add(node);
        return node;
    }

    /// <summary>Around the old root, which becomes both of its children until one is replaced.</summary>
    private Node AddRootNode(Int2 size)
    {
        var (old, root) = (_currentRoot, AddNode(new RectInt(0, 0, size.x, size.y), -1));
        if (old >= 0) _nodes[old] = _nodes[old] with { Parent = root.Index };
        _currentRoot = root.Index;
        return _nodes[root.Index] = root with { Used = true, UpNode = old, RightNode = old };
    }

    /// <summary>The fuller branch first: it closes sooner.</summary>
    private bool FindNode(Node node, int size, out Node found)
    {
        found = Node.Default;
        if (node.Index < 0) return false;
        if (!node.Used)
        {
            if (node.Rect.width < size || node.Rect.height < size) return false;
            found = node;
            return true;
        }
        var (up, right) = (Get(node.UpNode), Get(node.RightNode));
        var (first, second) = right.Index >= 0 && up.FreeArea < right.FreeArea ? (up, right) : (right, up);
        return FindNode(first, size, out found) || FindNode(second, size, out found);
    }

    private void SplitNode(Node node, int size)
    {
        AddUsedArea(node.Index, size * size);
        var rect = node.Rect;
        AddChildNode(node.Index, new RectInt(rect.x, rect.y + size, rect.width, rect.height - size), Direction.Up);
        AddChildNode(node.Index, new RectInt(rect.x + size, rect.y, rect.width - size, size), Direction.Right);
    }

    private void AddUsedArea(int index, int area)
    {
        for (var node = Get(index); node.Area > 0; node = Get(node.Parent))
            _nodes[node.Index] = node with { Used = true, UsedArea = node.UsedArea + area };
    }

    private void AddChildNode(int parent, RectInt rect, Direction direction)
    {
        if (rect.width <= 0 || rect.height <= 0 || Get(parent) is not { Index: >= 0 }) return;
        var child = AddNode(rect, parent).Index;
        _nodes[parent] = direction == Direction.Up ? _nodes[parent] with { UpNode = child } : _nodes[parent] with { RightNode = child };
    }

    private Node GrowNode(int size)
    {
        var (width, height) = (Root.Rect.width, Root.Rect.height);
        if (size <= height && width + size <= height)
        {
            var root = AddRootNode(new Int2(width + size, height));
            AddChildNode(root.Index, new RectInt(width, 0, size, height), Direction.Right);
        }
        else
        {
            var root = AddRootNode(new Int2(width, height + size));
            AddChildNode(root.Index, new RectInt(0, height, width, size), Direction.Up);
        }
        if (!FindNode(Root, size, out var node)) return Node.Default;
        SplitNode(node, size);
        return node;
    }
}
