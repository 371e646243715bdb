/*
 * Keeps two lists that aren't tied together: categories, each a name with a GUID, and item records
 * that hold a category as whatever string the caller passed. Lookups run from the start of a list,
 * take the first exact match and give null without one.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Files the catalogue's items under categories, for who writes it. The game itself never asks.</summary>
public sealed class CategoriesHolder : DataAsset
{
    [Authored] private List<Category> categories = new();
    [Authored] private CategoryInfo categoryInfo = new();

    /// <summary>
    /// A new list on each call, so changing it leaves the categories alone.
    /// </summary>
    public List<string> AllCategoryNames => categories.ConvertAll(static category => category.CategoryName);

    public CategoryInfo ItemsCategoryInfo => categoryInfo;

    public string? GetCategoryName(string guid) => categories.Find(category => category.Guid == guid)?.CategoryName;

    public string? GetCategoryGuid(string name) => categories.Find(category => category.CategoryName == name)?.Guid;

    public sealed class Category
    {
        [Authored] private string categoryName = "";
        [Authored] private string guid = "";

        public Category() => GenerateGUID(force: true);

        public string CategoryName => categoryName;

        public string Guid => guid;

        /// <summary>False when it keeps the one that it has.</summary>
        public bool GenerateGUID(bool force)
        {
            // The constructor has already filled the GUID, so without force only an emptied one is
            // replaced.
            if (!force && guid.Length > 0)
            {
                return false;
            }

            // System is spelled out because Guid alone means the property here.
            guid = System.Guid.NewGuid().ToString();
            return true;
        }
    }

    public sealed class CategoryInfo
    {
        [Authored] private List<ItemInfo> items = new();

        public void SetItemCategory(string table, int id, string category)
        {
            // Setting table "A", id 3 twice keeps one record with the later category.
            if (Find(table, id) is { } known)
            {
                known.Category = category;
            }
            else
            {
                items.Add(new ItemInfo { Table = table, Id = id, Category = category });
            }
        }

        public string? GetItemCategory(string table, int id) => Find(table, id)?.Category;

        /// <summary>
        /// Ids may repeat between tables, so both must match.
        /// </summary>
        private ItemInfo? Find(string table, int id) => items.Find(item => item.Id == id && item.Table == table);
    }

    public sealed class ItemInfo
    {
        public string Table = "";
        public int Id;
        public string Category = "";
    }
}
