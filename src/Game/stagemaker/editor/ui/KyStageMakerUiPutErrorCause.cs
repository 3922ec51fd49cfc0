/*
 * Turns the reason for a refused placement into a message text and triggers the animation that
 * plays it. Several reasons share one text, so the player sees fewer causes than the code tells
 * apart.
 */
using static Vandrix.KyStageMakerErrorDefine;

namespace Vandrix;

/// <summary>Tells why a piece can't be put there.</summary>
public sealed class KyStageMakerUiPutErrorCause : Singleton<KyStageMakerUiPutErrorCause>
{
    [TemplateField(Required = true)] public Animator m_animSystemMessage = null!;
    [TemplateField(Required = true)] public TextLabel m_txtMessage = null!;

    public void Show(PutErrorType errorType)
    {
        SceneObject.SetActive(true);
        // All three limits give the ITEM_LIMIT text, for instance. The last arm takes every reason
        // not named above it, so a PutErrorType added without an arm of its own is reported as
        // overlapping.
        m_txtMessage.Text = KyMasterDataText.GetText(errorType switch
        {
            PutErrorType.PutErrorType_NotPositionOverlap => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_ERROR_NO_TARGET,
            PutErrorType.PutErrorTYpe_NotTouchGround or PutErrorType.PutErrorTYpe_NotOnGround or PutErrorType.PutErrorTYpe_NotOnItem
                or PutErrorType.PutErrorType_NotConnectorIsConnected => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_ERROR_NOT_CONNECT,
            PutErrorType.PutErrorType_LimitPutMax or PutErrorType.PutErrorType_LimitPutMaxOfStageItem
                or PutErrorType.PutErrorType_LimitPutMaxOfStageItemType => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_ERROR_ITEM_LIMIT,
            PutErrorType.PutErrorType_PutOutOfRange => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_ERROR_OUT_OF_RANGE,
            _ => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_ERROR_OVERLAPPING,
        });
        m_animSystemMessage.SetTrigger("PlaySystemMessage");
    }
}
