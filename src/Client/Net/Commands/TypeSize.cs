namespace Dorvane.Client.Net.Commands;

public static class TypeSize<T>
    where T : class
{
    /// <summary>
    /// Key of the class's binary layout, which is built on first access; 0 if the class can't be sent.
    /// </summary>
    public static readonly nint HASH = TypeMapping.FindType(typeof(T))?.HashCode ?? 0;
}
