namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Heroes and their skins.</summary>
    public static class Heroes
    {
        public static readonly Call<ModelTO, HeroResponseTO> GetAll = new("v/db/heroes") { isReadOnly = true };
        public static readonly Call<ModelTO, CraftDataTO> GetPrices = new("v/db/craft") { isReadOnly = true };
        public static readonly Call<BuyHeroTO, BuyHeroResponseTO> Buy = new("v/hero/buyHero");

        /// <summary>Chooses the hero for the next match.</summary>
        public static readonly Call<SetSkinTO, BuyHeroResponseTO> Choose = new("v/hero/saveHero");

        public static readonly Call<IdTO, DropItemResponseTO> LevelUp = new("v/profile/craft");
        public static readonly Call<SetSkinTO, ModelTO> SetSkin = new("v/hero/setHeroSkin");
        public static readonly Call<SetSkinTO, ModelTO> SetUnitSkin = new("v/hero/setHeroUnitSkin");
        public static readonly Call<SetSkinTO, ModelTO> SetBuildingSkin = new("v/hero/setHeroBuildingSkin");
        public static readonly Call<SetEmotionTO, ModelTO> SetEmotion = new("v/hero/setEmotion");
    }
}
