/*
 * Represents a loaded sound, played through ISound or an IVoice.
 */
namespace Dorvane.Engine.Hosting;

public interface IClip
{
    TimeSpan Length { get; }
}
