using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Resources;

/// <summary>
/// A sound and the name of its file, which decides where it is used: see <see cref="GlobalAudioMgr.InitAudioClip"/>.
/// </summary>
public sealed record Audio(string AudioName, IClip MyAudioClip);
