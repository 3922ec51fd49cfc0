namespace Vandrix;

/// <summary>Shows the faces that a model's clips ask for. An index tells which of the model's faces is meant.</summary>
public interface KvBattleHeroFacialEventReceiver
{
    void SendFacial(int aFacialId, int aIndex);
    void ResetFacial(int aIndex);
    void SendFacialDefault(int aFacialId, int aIndex);
    void SendFacialDefaultOnce(int aFacialId, int aIndex);
    void SendFacialTempOn();
    void SendFacialTempOff();
}
