namespace Dorvane.Client.Config;

/// <summary>The push to the side that the ball gets from a peg.</summary>
public readonly record struct tagLinePosForce(string BallName, float Force);
