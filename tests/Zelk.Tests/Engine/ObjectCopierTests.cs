/*
 * Checks that a copied component shares nothing it should own. Board holds many sorts of field:
 * structs, arrays, lists, a curve, a delegate and private numbers. The test fills one, copies it
 * repeatedly and follows the references of each copy, which must lead into the copy or stay
 * outside just as those of the board do.
 */
namespace Zelk.Tests.Engine;

public sealed class ObjectCopierTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    private struct Slot
    {
        public SceneObject? where;
        public List<int> numbers;
        [NotStored] public int runTime;
    }

    private sealed class Board : Component
    {
        public Slot slot;
        public Slot[] slots = [];
        public List<SceneObject?> others = [];
        public Curve curve = Curve.Linear(0f, 0f, 1f, 2f);
        public Action? clicked;
        [Stored] private int _count;
        private int _fresh;

        public int Count => _count;
        public int Fresh => _fresh;
        /// <summary>
        /// Both counters change on the object that the delegate is bound to, which tells a click on
        /// a copy from one on the board.
        /// </summary>
        public void Click() => _fresh = ++_count;
    }

    [Fact]
    public void Every_copy_stands_alone_however_often_one_is_made()
    {
        var outside = new SceneObject("outside");
        var board = new SceneObject("board").Add<Board>();
        var child = new SceneObject("child", board.Transform);
        board.slot = new Slot { where = child, numbers = [1, 2], runTime = 5 };
        board.slots = [board.slot, new Slot { where = outside, numbers = [3] }];
        board.others = [child, outside, null];
        // The delegate is bound to the board itself. In a copy it has to be bound to the copy
        // instead.
        board.clicked = board.Click;
        board.Click();

        // A type that is copied often gets code of its own, which has to do the same.
        for (var i = 0; i < 20; i++)
        {
            // Copying a component copies its whole object, child included, and gives back the
            // matching component.
            var copy = SceneObject.Instantiate(board);
            var copiedChild = copy.Transform.GetChild(0).SceneObject;
            copy.clicked!();
            // The stored count arrives as 1 from the click on the board, and clicking the copy
            // makes it 2.
            Assert.Equal((2, 2), (copy.Count, copy.Fresh));
            Assert.Same(copiedChild, copy.slot.where);
            Assert.Equal([1, 2], copy.slot.numbers);
            Assert.NotSame(board.slot.numbers, copy.slot.numbers);
            Assert.Same(outside, copy.slots[1].where);
            Assert.Equal([copiedChild, outside, null], copy.others);
            Assert.NotSame(board.curve, copy.curve);
            Assert.Equal(1f, copy.curve.Evaluate(0.5f));
        }
        // Had a copy kept the board's own delegate, its click would have raised this count above
        // 1.
        Assert.Equal(1, board.Count);
    }
}
