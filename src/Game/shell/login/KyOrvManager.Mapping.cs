using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Linking the member to a Google account.</summary>
public sealed partial class KyOrvManager
{
    /// <param name="aIsOverride">takes the account from another member who has it</param>
    /// <param name="aCallback">gets the result, the SDK's code and that other member</param>
    public static void RequestMappingToAccount(bool aIsOverride, Action<EOrvMappingResult, int, long>? aCallback) =>
        Instance.StartRoutine(Instance.Map(aIsOverride, aCallback));

    /// <summary>
    /// Each subscription saves Google as the type of login. A link made in the settings is told to the game server as well: the stream
    /// then ends as that request does, which cannot be called off.
    /// </summary>
    public static IObservable<Unit> ChangeOrvLoginTypeIdp(EIdpMappingContext aContext, bool aIsRevert) =>
        Observable.Create<Unit>(observer =>
        {
            KyOrvData.SaveLoginType(EOrvLoginType.Google);
            IObservable<Unit> told = aContext != EIdpMappingContext.Option || aIsRevert
                ? Observable.Return(Unit.Default)
                : ObservableSocket.Request(
                    new message.ReqChangeSaveDataConnectStatus
                    {
                        saveConnectAccountType = KyOrvData.GetSaveConnectAccountType(),
                        deviceInfo = SystemInfo.DeviceUniqueIdentifier,
                    }).AsUnit();
            told.Subscribe(observer);
            return Disposable.Empty;
        });

    public void OnIdpIDMap(ORVResult result, long prevMemberNo)
    {
        if (!result.IsSuccess()) LogFailure("Mapping", result);
        (var callback, m_cbMapping) = (m_cbMapping, null);
        KyOrvUtility.ExecAction(callback, result.GetCode() switch
        {
            ORVResult.ORVResultCode.ORV_RESULT_CODE_SUCCESS => EOrvMappingResult.SUCCESS,
            ORVResult.ORVResultCode.ORV_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO => EOrvMappingResult.ALREADY_MAPPED,
            _ => EOrvMappingResult.ERROR,
        }, result.GetCode(), prevMemberNo);
    }

    private IEnumerator Map(bool isOverride, Action<EOrvMappingResult, int, long>? callback)
    {
        ORVCore? core = ORVCore.GetInstance();
        bool canAsk = core is not null;
        if (!canAsk) yield return null;
        else if (m_orvLoginState == EOrvLoginState.ResumeFailed)
        {
            Resume(null);
            while (m_orvLoginState == EOrvLoginState.ResumeRunning) yield return null;
            canAsk = m_orvLoginState == EOrvLoginState.ResumeSucceeded;
        }
        if (!canAsk)
        {
            KyOrvUtility.ExecAction(callback, EOrvMappingResult.ERROR, 0, 0L);
            yield break;
        }
        m_cbMapping = callback;
        core!.RequestMappingToAccount(ORVCore.ORVMappingType.GOOGLE, isOverride, this);
    }
}
