using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Resources;

/// <summary>A sound with the name of its file, which decides what it is for.</summary>
public sealed record Audio(string AudioName, IClip MyAudioClip);
