namespace Zelk.Tests.Utility;

public sealed class InternalAccessTests
{
    private readonly SafeAccess _safe = new() { CurrentObject = new Safe() };

    [Fact]
    public void Members_that_a_class_keeps_to_itself_are_read_written_and_called()
    {
        Assert.True(_safe);
        Assert.Equal(3, _safe.count);
        Assert.True(_safe.count.SetValue(5));
        Assert.Equal(5, _safe.renamed.GetValue());
        Assert.Equal("5 of 7", _safe.Describe.Invoke(7));
        Assert.Equal(0, _safe.Describe.InvokeMethodOrReturnDefault<int>(7));
        Assert.Equal(4, _safe.inner.GetAccess()!.depth.GetValue());

        // The same value is not written: this one can't be.
        Assert.True(_safe.Fixed.SetValue("fixed"));
        Assert.Throws<ArgumentException>(() => _safe.Fixed.SetValue("other"));
    }

    [Fact]
    public void What_is_not_there_answers_nothing()
    {
        Assert.Null(_safe.missing);
        Assert.Null(_safe.missing.Invoke());
        _safe.CurrentObject = null;
        Assert.False(_safe.count!.TryGetValue(out _));
        Assert.Null(_safe.Fixed.GetValue());
        Assert.Throws<InvalidCastException>(() => _safe.count.GetValue());
        Assert.False(_safe.inner);
        Assert.False(_safe);
    }

    [Fact]
    public void Types_of_the_engine_are_found_by_their_names()
    {
        new OnlyRunAccess().SetStaticFields();
        Assert.Equal(1000, OnlyRunAccess.wait.GetValue());
        Assert.Same(AccessInfo<OnlyRunAccess>.Info, AccessInfo<OnlyRunAccess>.Info);
    }

    private sealed class Safe
    {
        private int count = 3;
        private readonly Inner inner = new();

        private string Fixed => "fixed";

        private string Describe(int most) => $"{count} of {most}";

        public sealed class Inner
        {
            private int depth = 4;

            public override string ToString() => $"{depth++}";
        }

        public override string ToString() => $"{count++} {inner}";
    }

    private sealed class SafeAccess : InternalAccess.AccessType<Safe>
    {
        public InternalAccess.ReflectionValue<int>? count;
        public InternalAccess.ReflectionValue<string>? Fixed;
        public InternalAccess.ReflectionMethod? Describe, missing;
        public InternalAccess.ReflectionAccessedValue<InnerAccess>? inner;

        [InternalAccess.ReferenceMemberName("count")]
        public InternalAccess.ReflectionValue<int>? renamed;
    }

    private sealed class InnerAccess : InternalAccess.AccessType<Safe.Inner>
    {
        public InternalAccess.ReflectionValue<int>? depth;
    }

    private sealed class OnlyRunAccess : EngineAccessType
    {
        [InternalAccess.ReferenceMemberName("LongestWait")]
        public static InternalAccess.ReflectionValue<int>? wait;
    }
}
