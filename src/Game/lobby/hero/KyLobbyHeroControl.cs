namespace Vandrix;

/// <summary>Moves a hero in the lounge, where nobody is hurt.</summary>
public sealed partial class KyLobbyHeroControl : KyBattleHeroControl
{
    /// <summary>The hero is shown as a stand-in, and is never heard.</summary>
    public bool IsSimpleDisplay { get; private set; }

    /// <summary>Its actions and companions are there: it may be told what to do.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>The first of its model.</summary>
    public SkinnedMeshRenderer? Renderer { get; private set; }
    public LodSwitcher? LodSwitcher { get; private set; }

    /// <summary>Carried by a jet here, or at home.</summary>
    public bool IsMoveJetLocal { get; set; }

    /// <inheritdoc cref="IsMoveJetLocal"/>
    public bool IsMoveJetRemote { get; set; }

    /// <param name="aIsLock">the distance of the camera no longer changes it</param>
    public void SetRendererEnable(bool aIsEnable, bool aIsLock) => throw new NotSupportedException();

    /// <summary>Counts a frame of silence.</summary>
    /// <returns>nothing has been heard of this hero for too long</returns>
    public bool IsStopReceivingSyncHero() => throw new NotSupportedException();
}
