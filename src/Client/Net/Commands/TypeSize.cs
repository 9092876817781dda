namespace Dorvane.Client.Net.Commands;

public static class TypeSize<T> where T : class
{
    /// <summary>Finds the layout of the class at once; 0 when it has none.</summary>
    public static readonly nint HASH = TypeMapping.FindType(typeof(T))?.HashCode ?? 0;
}
