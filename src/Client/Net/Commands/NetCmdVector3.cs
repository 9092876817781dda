/*
 * Three floats sent in the order x, y, z as part of a command, without a header of their own.
 */
namespace Dorvane.Client.Net.Commands;

public sealed class NetCmdVector3
{
    [TypeInfo(0)] public float x;
    [TypeInfo(1)] public float y;
    [TypeInfo(2)] public float z;

    public NetCmdVector3() { }

    public NetCmdVector3(float x, float y, float z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }
}
