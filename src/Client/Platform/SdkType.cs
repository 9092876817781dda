/*
 * SDKMgr.GlobalInit picks the service by this value; SDK_SELF gets SDKBase.
 */
namespace Dorvane.Client.Platform;

public enum SdkType
{
    SDK_SELF,
    SDK_CHANNEL,
    SDK_DERIVED,
}
