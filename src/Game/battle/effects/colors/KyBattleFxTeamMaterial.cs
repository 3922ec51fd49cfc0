/*
 * Picks the blue or the red texture by a flag and makes it the main texture of its renderer's
 * material; without renderer or material nothing happens.
 */
namespace Vandrix;

/// <summary>Gives one renderer the picture of its team.</summary>
public sealed class KyBattleFxTeamMaterial : Component
{
    public Renderer? m_target;
    public Texture? m_blueTeamTexture, m_redTeamTexture;

    public void SetParam(bool aIsBlueTeam)
    {
        Material? material = m_target == null ? null : m_target.Material;
        if (material != null) material.MainTexture = aIsBlueTeam ? m_blueTeamTexture : m_redTeamTexture;
    }
}
