namespace Dorvane.Engine.Scene;

/// <summary>What routines, delayed calls and motions belong to: they end with it.</summary>
public interface IOwner
{
    bool Gone { get; }
}
