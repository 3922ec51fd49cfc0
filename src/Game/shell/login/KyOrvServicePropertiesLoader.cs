namespace Vandrix;

/// <summary>Asks the platform whether the service is open. The answer is then in <see cref="KyOrvManager.GetORVState"/>.</summary>
public sealed class KyOrvServicePropertiesLoader : Singleton<KyOrvServicePropertiesLoader>, ORVServiceProperties.ORVLoadServicePropertiesCB
{
    private Action<ORVResult>? m_callbackLoadServiceProperties;

    /// <summary>Creates the SDK's core if there is none. When that fails, so does the load.</summary>
    public static void LoadServiceProperties(Action<ORVResult>? aCallback)
    {
        KyOrvServicePropertiesLoader loader = Instance;
        loader.m_callbackLoadServiceProperties = aCallback;
        if (ORVCore.GetInstance() is not null || ORVCore.CreateInstance(launchingZone: null))
            KyOrvManager.GetORVState().LoadServiceProperties(loader);
        else KyRoutineCommon.CallWaitForOneFrame(() => loader.OnServicePropertiesLoad(
            new ORVResult(ORVResult.ORVResultDomain.LOGINSERVICE, ORVResult.ORVResultCode.ORV_RESULT_CODE_NOT_INITIALIZED, null)));
    }

    public void OnServicePropertiesLoad(ORVResult result) => KyOrvUtility.ExecAction(m_callbackLoadServiceProperties, result);
}
