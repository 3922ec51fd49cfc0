/*
 * Draws the buttons for the platform's core functions and shows what each call answers. A button
 * goes through WithCore, which needs an instance to exist, and most calls pass this object as the
 * callback, so the answer arrives later in one of the On methods and replaces the text on the
 * right. "Create instance" therefore comes before the others.
 */
using static Vandrix.ORVCore;

namespace Vandrix;

/// <summary>Signs in and out, links the account, and moves it by a key.</summary>
public sealed class CoreExample : FamilyExample,
    ORVLoginCB, ORVLogoutCB, ORVReMappingAndMemberNoCB, ORVServiceProperties.ORVLoadServicePropertiesCB
{
    private static readonly ORVOAuthProviderType[] s_providers = [ORVOAuthProviderType.GUEST, ORVOAuthProviderType.GOOGLE];
    /// <summary>
    /// Built from s_providers in the same order, because the index chosen in the grid is used to
    /// look up the provider.
    /// </summary>
    private static readonly string[] s_providerNames = [.. s_providers.Select(static provider => provider.ToString())];

    public int selectedProvider;
    /// <summary>
    /// Both are edited in place by the text fields, so they have to outlive a single drawing pass.
    /// </summary>
    public string overwrite = "N", transferKey = "";

    public void OnLogin(ORVResult result, bool isPlayable) => Show(result, ("Is playable?", isPlayable), ("Member No", MemberNo));
    public void OnLogout(ORVResult result) => Show(result);
    public void OnIdpIDMap(ORVResult result, long prevMemberNo) => Show(result, ("Previous member No", prevMemberNo));

    /// <summary>
    /// The state is read before Show looks at the result, so it is fetched even after a failure;
    /// hence the ?. for a missing instance.
    /// </summary>
    public void OnServicePropertiesLoad(ORVResult result) =>
        Show(result, ("Launching state", GetInstance()?.GetServiceProperties().GetLaunchingState()));

    protected override void DrawFamily()
    {
        if (ORVGUI.Button("Create instance")) Show($"{CreateInstance((string?)null)}");
        selectedProvider = ORVGUI.SelectionGrid(selectedProvider, s_providerNames, 2);
        if (ORVGUI.Button("Login")) WithCore(core => core.Login(s_providers[selectedProvider], this));
        if (ORVGUI.Button("Manual login")) WithCore(core => core.Login(useManualLogin: true, this));
        if (ORVGUI.Button("Automatic login")) WithCore(core => core.Login(useManualLogin: false, this));
        if (ORVGUI.Button("Logout")) WithCore(core => core.Logout(this));

        ORVGUI.LabelAndTextField("Overwrite?(Y/N)", ref overwrite);
        if (ORVGUI.Button("Map account"))
            WithCore(core => core.RequestMappingToAccount(ORVMappingType.GOOGLE, ORVGUI.IsYes(overwrite), this));

        if (ORVGUI.Button("Load\n service properties")) WithCore(core => core.GetServiceProperties().LoadServiceProperties(this));
        if (ORVGUI.Button("Load transfer key"))
            WithCore(core => core.LoadTransferKey((result, key) => Show(result, ("Transfer key", key))));
        ORVGUI.LabelAndTextField("Transfer key", ref transferKey);
        // With an empty key a press does nothing and leaves the shown text alone.
        if (ORVGUI.Button("Transfer account") && transferKey.Length > 0)
            WithCore(core => core.TransferAccount(transferKey, result => Show(result)));
    }

    /// <summary>
    /// Looks the instance up at each press rather than keeping it, so an instance created in the
    /// meantime is found.
    /// </summary>
    private void WithCore(Action<ORVCore> action)
    {
        if (GetInstance() is { } core) action(core);
        else Show("CreateInstance must be called.");
    }
}
