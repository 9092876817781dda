namespace Dorvane.Engine.Scene;

/// <summary>The owner of routines, delayed calls and motions. They end when the owner is gone.</summary>
public interface IOwner
{
    bool Gone { get; }
}
