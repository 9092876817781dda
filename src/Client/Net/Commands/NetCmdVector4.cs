/*
 * Four floats sent in the order x, y, z, w as part of a command, without a header of their own.
 */
namespace Dorvane.Client.Net.Commands;

public sealed class NetCmdVector4
{
    [TypeInfo(0)] public float x;
    [TypeInfo(1)] public float y;
    [TypeInfo(2)] public float z;
    [TypeInfo(3)] public float w;

    public NetCmdVector4() { }

    public NetCmdVector4(float x, float y, float z, float w)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.w = w;
    }
}
