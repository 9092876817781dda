namespace Dorvane.LocalHall;

/// <summary>A record that is good for one day.</summary>
internal sealed class Daily<T> where T : class, new()
{
    public int Day { get; set; }

    public T Value { get; set; } = new();
}
