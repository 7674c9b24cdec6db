namespace Tavrin;

// What a march from the player's castle takes and brings, by the rules the server goes by.
public sealed partial class DataManager
{
    /// <summary>Whole seconds from the castle to a place.</summary>
    public long GetMarchTime(LOCATION_INFO? to, float speed) =>
        to != null && mMylocation is { } from ? March.Time(March.Distance(from.tile_x, from.tile_y, to.tile_x, to.tile_y), speed) : 0;

    /// <summary>What troops can bring home from a target of that code.</summary>
    public long GetMarchLoad(int target, List<TROOP_INFO> troops, bool withHero) => Rules.Load(target, Counted(troops), withHero);

    /// <summary>How many soldiers of a kind it takes to carry an amount away from there.</summary>
    public long GetSoldiersFor(int target, long amount, int troopCode, bool withHero) => Gathering.Soldiers(target, amount, Rules.Carry(troopCode, withHero));

    /// <summary>What the player's troops gather at a site in an hour.</summary>
    public float GetGatheringSpeed(int site, int level) => Rules.GatheringSpeed(site, level);

    /// <summary>Whole seconds to gather an amount there.</summary>
    public long GetGatheringTime(FIELD_OBJECT_INFO site, long amount) =>
        amount > 0 ? Gathering.Time(amount, GetGatheringSpeed(site.object_code, site.level)) : 0;

    /// <summary>How many hit points the party as it is now takes off a monster.</summary>
    public int GetHuntDamage(int hp, int attack, int defence)
    {
        Hunter[] party = [.. mMyParty.Select(hero =>
        {
            var stats = GetHeroStat(hero);
            return new Hunter(GetHeroHp(hero), stats.Attack, stats.Defense);
        })];
        return party.Length == 0 ? 0 : Math.Min(Hunting.Fight(party, hp, attack, defence).Sum(static blow => blow.Dealt), hp);
    }

    /// <summary>The part of a transport, in percent, that is lost on the way.</summary>
    public int GetTransportTax() => Rules.TransportTax;
}
