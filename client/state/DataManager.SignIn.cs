namespace Tavrin;

/// <summary>The two answers of a sign-in.</summary>
public sealed partial class DataManager
{
    void OnAuthRes(uint cmd, byte[] stream)
    {
        var res = stream.Read<AUTH_RES>();
        if (res.err != 0) return;
        (mUID, mAuthToken, mContinentInfo) = (res.uid, res.authToken, res.continent_info);
    }

    void OnEnterDominionRes(uint cmd, byte[] stream)
    {
        var res = stream.Read<ENTER_DOMINION_RES>();
        if (res.err != 0) return;
        mIsTutorial = res.is_tutorial == 0;
        (mMyDominion, mDBTime, mStartDateTime) = (res.dominion, res.dbTime, Stage.Clock.Now);
        (mMyBuildings, mMylocation) = (res.buildings, res.location);
        mEnterDominion = true;
    }
}
