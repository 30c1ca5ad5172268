/*
 * Checks an array that keeps its values in memory and sends them to a graphics buffer when
 * UpdateChangedData is called. The call returns true if something had to be sent.
 */
namespace Zelk.Tests.Rendering;

public sealed class ComputeArrayTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(5, 8)]
    [InlineData(256, 256)]
    [InlineData(257, 512)]
    public void Room_comes_in_powers_of_two(int asked, int capacity) =>
        Assert.Equal(capacity, new ComputeArray<float>(asked).Capacity);

    [Fact]
    public void Changes_are_sent_once_and_growth_makes_a_new_buffer()
    {
        var array = new ComputeArray<Vector4>(8);
        for (var i = 0; i < 3; i++) array.Add(Vector4.One);
        Assert.True(array.UpdateChangedData());
        Assert.True(array.didCreateNewBufferWithLastUpdate);
        Assert.False(array.UpdateChangedData());
        var buffer = array.buffer!;
        // The buffer has the size of the capacity, 8, not of the three items; a Vector4 takes 16
        // bytes.
        Assert.Equal((8, 16), (buffer.Count, buffer.Stride));

        array[2] = Vector4.Zero;
        Assert.True(array.UpdateChangedData());
        Assert.Same(buffer, array.buffer);

        // Writing past the end grows the array: length 11, the gap filled with zeros, capacity
        // doubled to 16.
        array[10] = Vector4.One;
        Assert.Equal((11, 16, Vector4.Zero), (array.Length, array.Capacity, array[9]));
        Assert.True(array.UpdateChangedData());
        Assert.True(array.didCreateNewBufferWithLastUpdate && buffer.IsDestroyed);
        Assert.Equal(16, array.buffer!.Count);

        // Losing the buffers counts as a change, and the values survive because the array holds
        // them itself.
        ComputeBufferReference.DisposeAllBuffers();
        Assert.True(array.UpdateChangedData());
        Assert.Equal(Vector4.One, array[10]);
    }
}
