namespace Dorvane.Client.Config;

/// <summary>The sideways push that the bonus ball gets when it touches the peg named BallName.</summary>
public readonly record struct tagLinePosForce(string BallName, float Force);
