/*
 * Checks that a repair assembly runs only if its signature fits the public key in the client's
 * version file. Each case builds a small assembly, signs it with a key made on the spot, lays both
 * over the client's assets, and calls LoadDLL. If the assembly's method ran, it has left a value
 * in AppContext, which the test reads afterwards.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;
using Dorvane.Client.App;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Resources;

public class HotFixTests
{
    private const string Trace = "hot-fix-ran";

    [Theory]
    [InlineData("signed by the publisher", true)]
    [InlineData("signed by somebody else", false)]
    [InlineData("signed, then changed", false)]
    [InlineData("not signed", false)]
    [InlineData("for a build without a key", false)]
    public void Only_a_repair_with_the_publishers_signature_runs(string repair, bool runs)
    {
        using var publisher = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var other = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var code = MakeRepair();
        // The changed repair has one more byte at its end, while the signature below still covers
        // the code without it.
        var assets = new Dictionary<string, byte[]>
        {
            ["HotFixRes/HotFix.bytes"] = repair == "signed, then changed" ? [.. code, 0] : code,
        };
        if (repair != "not signed")
            assets["HotFixRes/HotFixSignature.bytes"] = (
                repair == "signed by somebody else" ? other : publisher
            ).SignData(code, HashAlgorithmName.SHA256);
        // AppContext belongs to the whole process, so a value left by the case that runs would
        // spoil the others.
        AppContext.SetData(Trace, null);

        using var client = new TestClient(() =>
        {
            var host = (HeadlessHost)RunningClient.Current.Host;
            // Without this, the version file keeps its empty key element, and even a correctly
            // signed repair must not run.
            if (repair != "for a build without a key")
                assets["InnerRes/Version.xml"] = WithKey(host.Assets, publisher.ExportSubjectPublicKeyInfo());
            host.Assets = new MoreAssets(host.Assets, assets);
        });
        client.Step();
        HotFixManager.Instance!.LoadDLL();
        Assert.Equal(runs, AppContext.GetData(Trace) is not null);
    }

    /// <summary>
    /// Replace leaves the text as it is if the element isn't written exactly like this; then the
    /// case that should run would fail.
    /// </summary>
    private static byte[] WithKey(IAssets assets, byte[] key)
    {
        using var version = new StreamReader(assets.Open("InnerRes/Version.xml")!);
        return Encoding.UTF8.GetBytes(
            version.ReadToEnd().Replace("<HotFixKey/>", $"<HotFixKey>{Convert.ToBase64String(key)}</HotFixKey>")
        );
    }

    /// <summary>
    /// Builds an assembly whose only method stores a value under <see cref="Trace"/>, which shows that it ran.
    /// </summary>
    private static byte[] MakeRepair()
    {
        var assembly = new PersistedAssemblyBuilder(new("HotFix"), typeof(object).Assembly);
        var type = assembly.DefineDynamicModule("HotFix").DefineType("HotFix.TestClass", TypeAttributes.Public);
        var code = type.DefineMethod("Test", MethodAttributes.Public | MethodAttributes.Static, typeof(void), [])
            .GetILGenerator();
        // The strings are pushed in the order of SetData's parameters, name before value.
        code.Emit(OpCodes.Ldstr, Trace);
        code.Emit(OpCodes.Ldstr, "yes");
        code.Emit(OpCodes.Call, typeof(AppContext).GetMethod(nameof(AppContext.SetData))!);
        code.Emit(OpCodes.Ret);
        // The type must be completed before the assembly can be saved.
        type.CreateType();
        var file = new MemoryStream();
        assembly.Save(file);
        return file.ToArray();
    }
}
