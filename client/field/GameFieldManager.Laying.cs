using Rules;

namespace Tavrin;

/// <summary>Puts objects on the map, each from the pool of its kind.</summary>
public sealed partial class GameFieldManager
{
    static string? LookOf(FIELD_OBJECT_INFO record)
    {
        if (record.object_code == FieldObjectCode.Castle) return Common.GetKingdomSpriteName(record.level);
        if (FieldObjectCode.LookOf(record.object_code) is not 0 and var look) return Landscape.NameOf(look);
        Log.Once($"Nobody knows what {record.object_code} on the map looks like");
        return null;
    }

    static Node? GroupOf(int code) => code switch
    {
        < 200 => DataManager.fieldWrapKingdom,
        < 400 or 801 => DataManager.fieldWrapResoures,
        < 500 => DataManager.fieldWrapMonster,
        < 600 or > 900 => DataManager.fieldWrapForest,
        _ => DataManager.fieldWrapMountain,
    };

    /// <summary>Lays a record of the server, or shows it on the object that is there already.</summary>
    public FieldKingdomObject? AddObject(FIELD_OBJECT_INFO record)
    {
        if (LookOf(record) is not { } look || record.location is not { } place) return null;
        if (GetFieldObject(record.field_object_uid) is { } known)
        {
            // A castle that grows gets another picture, one that moves another place.
            if (known.Look == look && known.Cell == MapCell.Of(place.tile_x, place.tile_y))
            {
                known.Show(record);
                return known;
            }
            Remove(known);
        }
        if (GetFieldObject(place.tile_x, place.tile_y) is { } other) Remove(other);
        if (Spawn(look, record.object_code, place.tile_x, place.tile_y) is not { } laid) return null;
        laid.Begin(look);
        laid.Show(record);
        Enter(laid, laid.Cell);
        return laid;
    }

    internal FieldKingdomObject? Spawn(string template, int code, int x, int y) =>
        Singleton<ObjectPools>.Instance?.SpawnObject(template, GroupOf(code), StandingPlace(x, y), default, code)?.Get<FieldKingdomObject>();

    /// <summary>A monster whose last strength is gone falls once the blows that did it have ended.</summary>
    void LetDie(FieldKingdomObject monster, FIELD_OBJECT_INFO record)
    {
        if (monster.Dying) return;
        (monster.Dying, monster.AttackTroops) = (true, SlayerOf(monster.Uid));
        monster.SetMonsterData(record, true);
        StartRoutine(coDelayDestoryObject(monster, record.field_object_uid));
    }

    IEnumerator<Wait> coDelayDestoryObject(FieldKingdomObject monster, ulong uid)
    {
        bool Gone() => monster.Uid != uid || !mListKingdom.Contains(monster);
        while (!Gone() && monster.AttackTroops?.Troops != null) yield return Wait.Frame;
        if (Gone()) yield break;
        bool lies = false;
        if (monster.Node.Active)
        {
            GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_monster_death);
            monster.MonsterDie(() => lies = true);
        }
        // Out of sight nothing moves, and nobody misses the end.
        while (!lies && !Gone() && monster.Node.Active) yield return Wait.Frame;
        if (Gone()) yield break;
        if (lies) Common.CreatePaticleEffect(Node, Common.GAME_EFFECT.MONSTERDEATH, monster.Node.Position + new Vector3(0, mTileMap.TileSize.Y * 2, 0));
        Remove(monster);
    }
}
